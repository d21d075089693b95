import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAsync } from '@/core/use-async';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { Pressable } from '@/platform/pressable';
import { services } from '@/services';
import type { PathTodayStep } from '@/services/http/path/path.records';
import { Icon, IconTile, Text } from '@/ui';
import { touch, usePalette } from '@/ui/theme';
import { openStep } from './open-step';
import { stepCaption, stepTitle } from './step-texts';
import { stepLook } from './today-steps';

export function StepRow({ step }: { step: PathTodayStep }) {
  if (step.id === 'unit' && step.unit) return <LessonRow key={step.unit.id} step={step} unitId={step.unit.id} />;
  return <Row step={step} />;
}

function LessonRow({ step, unitId }: { step: PathTodayStep; unitId: string }) {
  const unit = useAsync(() => services.path.unit(unitId));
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
  const label = [title, caption, minutes, isDone && t('todaySession.done')].filter(Boolean).join('. ');

  const content = (
    <>
      {isDone ? (
        <IconTile icon="check" size={34} pair={{ fg: colors.surface, bg: skills.solid.fg }} />
      ) : (
        <IconTile icon={icon} size={34} pair={skill ? skills[skill] : undefined} />
      )}
      <View style={styles.texts}>
        <Text variant="bodyS" weight="semibold">
          {title}
        </Text>
        {caption ? (
          <Text variant="micro" tone="muted">
            {caption}
          </Text>
        ) : null}
      </View>
      {minutes ? (
        <Text variant="small" weight="semibold" tone="muted">
          {minutes}
        </Text>
      ) : null}
    </>
  );

  if (step.kind === 'wrapup') {
    return (
      <View {...readAsOne(label)} style={styles.row}>
        {content}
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
      {content}
      <Icon name="chevronRight" size={16} color={colors.faint} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: touch.min + 8, paddingVertical: 10 },
  texts: { flex: 1, minWidth: 0, gap: 1 },
});
