/*
 * Draws one step of the day's plan as a row. The day's lesson loads its unit first, so that the
 * caption can name the kinds of its blocks, while other steps are drawn from the plan alone. Both
 * end in Row, which builds one body and puts it in a plain view for the wrap-up or in a button
 * that calls openStep.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAsync } from '@/core/use-async';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { Pressable } from '@/platform/pressable';
import { services } from '@/services';
import type { PathTodayStep } from '@/services/http/path/path.records';
import { Chevron, IconTile, RowBody, Text } from '@/ui';
import { touch, usePalette } from '@/ui/theme';
import { openStep } from './open-step';
import { stepCaption, stepTitle } from './step-texts';
import { stepLook } from './today-steps';

export function StepRow({ step }: { step: PathTodayStep }) {
  // Extra practice can have kind 'unit' too, so the id decides. The key remounts the row when the
  // unit changes, and nothing loaded for the earlier unit carries over.
  if (step.id === 'unit' && step.unit) return <LessonRow key={step.unit.id} step={step} unitId={step.unit.id} />;
  return <Row step={step} />;
}

function LessonRow({ step, unitId }: { step: PathTodayStep; unitId: string }) {
  const unit = useAsync(() => services.path.unit(unitId));
  // While the unit loads, or if that fails, no block is found and stepCaption falls back to the
  // step's reason. An id that the unit doesn't hold is dropped the same way.
  const blocks = unit.status === 'ready' ? unit.data.blocks : [];
  return (
    <Row step={step} blockKinds={step.blocks.flatMap((id) => blocks.find((block) => block.id === id)?.kind ?? [])} />
  );
}

function Row({ step, blockKinds }: { step: PathTodayStep; blockKinds?: string[] }) {
  const { t } = useTranslation();
  const { colors, skills } = usePalette();
  const { icon, skill } = stepLook(step);
  const isDone = step.state === 'done';
  const title = stepTitle(step, t);
  const caption = stepCaption(step, t, blockKinds);
  const minutes = step.minutes > 0 ? t('todaySession.stepMinutes', { count: step.minutes }) : '';
  // An empty caption, 0 minutes and the false of a step still to do are filtered out, so no stray
  // full stops are read.
  const label = [title, caption, minutes, isDone && t('todaySession.done')].filter(Boolean).join('. ');

  const body = (
    <RowBody
      title={title}
      caption={caption}
      weight="semibold"
      captionSize="micro"
      leading={
        isDone ? (
          <IconTile icon="check" size={34} pair={{ fg: colors.surface, bg: skills.solid.fg }} />
        ) : (
          <IconTile icon={icon} size={34} pair={skill ? skills[skill] : undefined} />
        )
      }
      trailing={
        <>
          {minutes ? (
            <Text variant="small" weight="semibold" tone="muted">
              {minutes}
            </Text>
          ) : null}
          {step.kind !== 'wrapup' && <Chevron />}
        </>
      }
    />
  );

  // stepHref is null for the wrap-up, so a button would do nothing when pressed.
  if (step.kind === 'wrapup') {
    return (
      <View {...readAsOne(label)} style={styles.row}>
        {body}
      </View>
    );
  }
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{ checked: isDone }}
      onPress={() => openStep(step)}
      style={({ pressed }) => [styles.row, { opacity: pressed ? 0.8 : 1 }]}
    >
      {body}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { justifyContent: 'center', minHeight: touch.min + 8, paddingVertical: 10 },
});
