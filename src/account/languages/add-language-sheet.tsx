/*
 * Adds a language in two steps inside one bottom sheet: pick one that isn't studied yet, then
 * report a level. The step, both choices and the last trouble share one state object, so closing
 * resets them in a single write. Confirming sends the pair; success closes the sheet and then
 * passes the language to onAdded, while failure keeps the choices for another try.
 */
import { type ReactNode, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { clamp } from '@/core/numbers';
import type { LearnerLevel } from '@/services';
import { type FailureText, failureText } from '@/services/failure-text';
import { addLanguage, type LanguageCatalog } from '@/shell/languages/language-catalog';
import { TargetPicker, targetSub } from '@/shell/languages/language-grids';
import { targetInSentence, useCurrentLocale } from '@/shell/languages/language-names';
import { LevelChoices } from '@/shell/onboarding/level-choices';
import { useAction } from '@/shell/use-action';
import { Banner, BottomSheet, Button, TapShield } from '@/ui';

/**
 * onClose is called after a successful add too, just before onAdded, so the owner doesn't have to
 * hide the sheet in onAdded.
 */
type AddLanguageSheetProps = {
  visible: boolean;
  catalog: LanguageCatalog;
  onClose: () => void;
  onAdded: (target: string) => void;
};

type Choices = {
  step: 'target' | 'level';
  target: string | null;
  selfReport: LearnerLevel | null;
  /**
   * Holds a translation key, which is turned into text at render.
   */
  trouble: 'targetPick.manage.addFailed' | FailureText | null;
};
const NOTHING_CHOSEN: Choices = { step: 'target', target: null, selfReport: null, trouble: null };

export function AddLanguageSheet({ visible, catalog, onClose, onAdded }: AddLanguageSheetProps) {
  const { t } = useTranslation();
  const locale = useCurrentLocale();
  const [{ step, target, selfReport, trouble }, setChoices] = useState(NOTHING_CHOSEN);
  const { busy: isBusy, run } = useAction();
  // Lets a running request find out whether the sheet was closed in the meantime. It is a ref
  // because the async function must read the latest number, not the one from its own render.
  const closings = useRef(0);
  // With en, es and fr available and en already studied, the picker offers es and fr.
  const options = catalog.available.filter((option) => !catalog.items.some((item) => item.target === option.target));
  // Undefined in the first step, and also in the second if the target has left the options, for
  // instance because the catalog now lists it as studied. The picker is shown in both cases.
  const chosen = step === 'level' ? options.find((option) => option.target === target) : undefined;

  // Merges into the latest state, so a late warning doesn't overwrite choices made after the
  // request began.
  const change = (next: Partial<Choices>) => setChoices((choices) => ({ ...choices, ...next }));
  const close = () => {
    closings.current += 1;
    setChoices(NOTHING_CHOSEN);
    onClose();
  };
  const add = () =>
    run('languages.add', async () => {
      if (target === null || selfReport === null) return;
      const closedBefore = closings.current;
      change({ trouble: null });
      await addLanguage({ target, selfReport }).catch((error: unknown) => {
        const text = failureText(error, 'sending', { network: 'targetPick.manage.addFailed' });
        // If the count was 0 at the start and is 1 now, the sheet has been reset, and the warning
        // would greet the learner at its next opening.
        if (closings.current === closedBefore) change({ trouble: text });
        // Thrown on, so that a failed add skips the closing and onAdded below.
        throw error;
      });
      close();
      onAdded(target);
    });

  const banner = trouble && <Banner variant="warn" message={t(trouble)} />;
  // Both steps return the same BottomSheet, which stays mounted between them. The different keys
  // make React mount a new TapShield for each step.
  if (chosen === undefined) {
    return (
      <BottomSheet visible={visible} onClose={close} title={t('targetPick.manage.addTitle')}>
        <TapShield key="target" style={styles.step}>
          <Body hasBanner={trouble !== null}>
            <TargetPicker options={options} selected={target} onSelect={(code) => change({ target: code })} />
          </Body>
          {!options.some(({ status }) => status === 'open') && <Banner message={t('targetPick.manage.noneLeft')} />}
          {banner}
          <Button
            label={t('common.continue')}
            disabled={target === null}
            onPress={() => change({ step: 'level', trouble: null })}
          />
        </TapShield>
      </BottomSheet>
    );
  }
  return (
    <BottomSheet
      visible={visible}
      onClose={close}
      title={t('selfLevel.title', { target: targetInSentence(t, chosen.target, chosen.name ?? chosen.target) })}
      description={targetSub(t, locale, chosen)}
    >
      <TapShield key="level" style={styles.step}>
        <Body hasBanner={trouble !== null}>
          <LevelChoices nextNote={false} selected={selfReport} onSelect={(level) => change({ selfReport: level })} />
        </Body>
        {banner}
        <View style={styles.buttons}>
          <View style={styles.back}>
            <Button variant="secondary" label={t('common.back')} onPress={() => change({ step: 'target' })} />
          </View>
          <View style={styles.add}>
            <Button
              label={t('targetPick.manage.addConfirm')}
              disabled={selfReport === null || isBusy}
              onPress={() => void add()}
            />
          </View>
        </View>
      </TapShield>
    </BottomSheet>
  );
}

/** The heights that a narrow phone needs for the sheet's title and buttons, and for a warning. */
const AROUND_BODY = 300;
const BANNER = 80;

/** Scrolls by itself, so that the buttons stay in sight. */
function Body({ hasBanner, children }: { hasBanner: boolean; children: ReactNode }) {
  const { height } = useWindowDimensions();
  // A window 700 high leaves 400 for the body, or 320 beside a warning. The limits matter at the
  // ends: 900 leaves 600, cut to 520, and 400 leaves 100, raised to 140.
  const room = height - AROUND_BODY - (hasBanner ? BANNER : 0);
  return (
    <ScrollView nestedScrollEnabled style={{ maxHeight: clamp(room, 140, 520) }}>
      {children}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  step: { gap: 12 },
  buttons: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  back: { flex: 1, minWidth: 108 },
  add: { flex: 2 },
});
