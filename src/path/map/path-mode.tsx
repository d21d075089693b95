/*
 * Keeps the choice between lessons and films in storage and offers the control that changes it.
 * The hook narrows the stored choice to what can be shown now, and the switch passes on a choice
 * only when it differs from the present one.
 */
import { useTranslation } from 'react-i18next';
import { KEYS, storage, useStored } from '@/core/storage';
import { SegmentedControl } from '@/ui';

const MODES = ['lessons', 'films'] as const;
type PathMode = (typeof MODES)[number];

const storedMode = () => storage.getText(KEYS.pathMode);
const setMode = (mode: PathMode) => storage.set(KEYS.pathMode, mode);

/** The choice of films outlives a time without any, and holds again when they are back. */
export function usePathMode(hasFilms: boolean): [PathMode, (mode: PathMode) => void] {
  const stored = useStored(storedMode);
  // An absent or unknown stored value counts as lessons.
  return [hasFilms && stored === 'films' ? 'films' : 'lessons', setMode];
}

export function PathModeSwitch({ mode, onChange }: { mode: PathMode; onChange: (mode: PathMode) => void }) {
  const { t } = useTranslation();
  return (
    <SegmentedControl
      label={t('path.mode.label')}
      options={MODES.map((value) => ({ value, label: t(`path.mode.${value}`) }))}
      value={mode}
      onChange={(chosen) => chosen !== mode && onChange(chosen)}
    />
  );
}
