/*
 * Offers the kinds of goal as rows and hands a pick to `withKind`, which clears exam and target
 * for other kinds and finds an exam for 'exam'.
 */
import { useTranslation } from 'react-i18next';
import { ChoiceRow } from '@/ui';
import { goalKinds, withKind } from '../goal-rules';
import { ChoiceField, type FieldProps } from './field';

export function KindField({ goal, values, onChange, locked }: FieldProps) {
  const { t } = useTranslation();
  // Kinds that aren't in the known list are dropped, so this can be empty though the goal names
  // some.
  const kinds = goalKinds(goal);
  if (kinds.length === 0) return null;
  return (
    <ChoiceField title={t('goalPick.goalTitle')}>
      {kinds.map((kind) => (
        <ChoiceRow
          key={kind}
          icon={kind === 'exam' ? 'graduation' : 'globe'}
          title={t(`goalPick.goals.${kind}`)}
          caption={t(`goalPick.goalCaption.${kind}`)}
          selected={kind === values.kind}
          disabled={locked}
          onPress={() => onChange(withKind(values, kind, goal))}
        />
      ))}
    </ChoiceField>
  );
}
