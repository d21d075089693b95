/*
 * Lays out two sets of inputs over one shared `ScenarioForm`. Nothing is kept here: each input
 * shows one member of the form and reports a change of that member alone, which the parent merges
 * and passes down again. `Field` cuts a text to its limit before reporting it, so what arrives
 * here already fits.
 */
import type { ComponentProps } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { INTERVIEW_STYLES, CUSTOM_SCENARIO_LIMITS as LIMITS } from '@/services/constants';
import { ChoiceChips, Text } from '@/ui';
import { Field } from './field';
import { isFull, PRESSURE_LABEL, PRESSURES, type ScenarioForm } from './scenario-form';

/**
 * `onChange` takes just the members that changed, such as `{ title }`. Passing the whole form
 * would write the others back as they stood at the last render.
 */
type FieldsProps = { form: ScenarioForm; onChange: (change: Partial<ScenarioForm>) => void };

/**
 * Only the situation has a `minHeight`, which makes it the long field with a counter and line
 * breaks. In the name and the two roles a line break becomes a space, so 'Shoe', a break and
 * 'shop' arrive as 'Shoe shop'.
 */
export function RolePlayFields({ form, onChange }: FieldsProps) {
  const { t } = useTranslation();
  return (
    <>
      <Field
        label={t('customScenario.nameLabel')}
        placeholder={t('customScenario.namePlaceholder')}
        max={LIMITS.title}
        value={form.title}
        onChange={(title) => onChange({ title })}
      />
      <Field
        label={t('customScenario.briefLabel')}
        placeholder={t('customScenario.briefPlaceholder')}
        max={LIMITS.brief}
        minHeight={112}
        value={form.brief}
        onChange={(brief) => onChange({ brief })}
      />
      <View style={styles.roles}>
        <View style={styles.role}>
          <Field
            label={t('customScenario.myRole')}
            placeholder={t('customScenario.myRolePlaceholder')}
            max={LIMITS.role}
            value={form.learnerRole}
            onChange={(learnerRole) => onChange({ learnerRole })}
          />
        </View>
        <View style={styles.role}>
          <Field
            label={t('customScenario.aiRole')}
            placeholder={t('customScenario.aiRolePlaceholder')}
            max={LIMITS.role}
            value={form.aiRole}
            onChange={(aiRole) => onChange({ aiRole })}
          />
        </View>
      </View>
      <TitledChoice
        label={t('customScenario.pressure')}
        options={PRESSURES.map((value) => ({ value, text: t(PRESSURE_LABEL[value]) }))}
        value={form.pressure}
        onPick={(pressure) => onChange({ pressure })}
      />
      <Text variant="caption" tone="muted">
        {t('customScenario.filterNote')}
      </Text>
    </>
  );
}

/**
 * Uses the members of the role play under other labels: `title` holds the position and `brief` the
 * job description, each with the same limit as there. Roles and pressure are not asked for.
 */
export function InterviewFields({ form, onChange }: FieldsProps) {
  const { t } = useTranslation();
  // The note about cutting asks `isFull` instead of comparing the length with the limit, because a
  // text cut before an emoji can end one short, at 499 of 500.
  return (
    <>
      <Field
        label={t('interview.positionLabel')}
        placeholder={t('interview.positionPlaceholder')}
        max={LIMITS.title}
        value={form.title}
        onChange={(title) => onChange({ title })}
      />
      <View style={styles.group}>
        <Field
          label={t('interview.jdLabel')}
          placeholder={t('interview.jdPlaceholder')}
          max={LIMITS.brief}
          minHeight={168}
          value={form.brief}
          onChange={(brief) => onChange({ brief })}
        />
        {isFull(form.brief, LIMITS.brief) && (
          <Text variant="caption" tone="warn" aria-live="polite">
            {t('interview.jdTrimmed', { max: LIMITS.brief })}
          </Text>
        )}
      </View>
      <TitledChoice
        label={t('interview.styleLabel')}
        options={INTERVIEW_STYLES.map((value) => ({ value, text: t(`interview.styles.${value}`) }))}
        value={form.style}
        onPick={(style) => onChange({ style })}
      />
      <Text variant="caption" tone="muted">
        {t('interview.outro')}
      </Text>
    </>
  );
}

/**
 * Takes its props from `ChoiceChips` for one type of value, so `onPick` hands back the type of the
 * options, and a pressure or a style goes into the form without a cast.
 */
function TitledChoice<Value extends string | number>(props: ComponentProps<typeof ChoiceChips<Value>>) {
  // The label appears as the visible heading and also goes on to the chips with the other props.
  return (
    <View style={styles.group}>
      <Text variant="small" weight="bold">
        {props.label}
      </Text>
      <ChoiceChips {...props} />
    </View>
  );
}

/**
 * The two roles stand side by side where a line holds 200 + 10 + 200 = 410. On a narrower one the
 * second wraps below the first, 16 apart, and each grows to the full width.
 */
const styles = StyleSheet.create({
  roles: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 10, rowGap: 16 },
  role: { flexGrow: 1, flexBasis: 200 },
  group: { gap: 6 },
});
