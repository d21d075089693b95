/*
 * Shows a stage that is made of units: its heading, the pass card, exam lessons, topics and the
 * skills still missing. It takes a loaded detail and fetches nothing itself. The heading and the
 * pass card are there for each stage, while the other sections appear only when they have
 * something to list, so no title stands above an empty card.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { StageDetail } from '@/services/http/path/path.records';
import { PathPill, Text } from '@/ui';
import { RuledCard } from '../parts/ruled-card';
import { Section } from '../parts/section';
import { MISSING_SHOWN } from './exam-stage-rules';
import { PassCard } from './pass-card';
import { StageLessons } from './stage-lessons';

/**
 * Exam lessons need the exam as well as the list, since the hint and the links name it. No current
 * lesson is passed on, so none of these rows is marked.
 */
export function UnitsStage({ detail }: { detail: StageDetail }) {
  const { t } = useTranslation();
  const { stage, exam, examLessons, topics, missing } = detail;
  return (
    <>
      <Head stage={stage} />
      <PassCard detail={detail} />
      {exam && examLessons.length > 0 && (
        <View style={styles.group}>
          <Section title={t('examStage.examLessonsTitle')} hint={t('examStage.examLessonsHint', { exam: exam.name })} />
          <StageLessons exam={exam.id} lessons={examLessons} />
        </View>
      )}
      {topics.length > 0 && (
        <View style={styles.group}>
          <Section title={t('examStage.topicsTitle')} />
          <RuledCard>
            {topics.map(({ id, title, unitsDone, unitsTotal }) => (
              <Row key={id} title={title}>
                <Text variant="caption" tone="muted">
                  {t('path.unitsDone', { done: unitsDone, count: unitsTotal })}
                </Text>
              </Row>
            ))}
          </RuledCard>
        </View>
      )}
      {missing.length > 0 && <Missing missing={missing} />}
    </>
  );
}

/**
 * A stage that lies ahead gets no pill. The others do, with its own tone for a stage that is done.
 */
function Head({ stage: { title, summary, state } }: Pick<StageDetail, 'stage'>) {
  const { t } = useTranslation();
  return (
    <View style={styles.head}>
      <View style={styles.titleLine}>
        <Text variant="h2" accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        {state !== 'ahead' && (
          <View>
            <PathPill label={t(`path.stageState.${state}`)} tone={state === 'done' ? 'solid' : 'primary'} />
          </View>
        )}
      </View>
      {summary ? (
        <Text variant="small" tone="muted">
          {summary}
        </Text>
      ) : null}
    </View>
  );
}

/**
 * The list is cut and the rest counted from the same constant, so the two always add up: 12
 * missing skills give 8 rows and a count of 4. The order is the one in which the detail brings
 * them.
 */
function Missing({ missing }: Pick<StageDetail, 'missing'>) {
  const { t } = useTranslation();
  return (
    <View style={styles.group}>
      <Section title={t('examStage.missingTitle')} />
      <RuledCard>
        {missing.slice(0, MISSING_SHOWN).map(({ id, title, status }) => (
          <Row key={id} title={title}>
            <PathPill label={t(`examStage.missing.${status}`)} tone={status === 'learning' ? 'warn' : 'neutral'} />
          </Row>
        ))}
      </RuledCard>
      {missing.length > MISSING_SHOWN && (
        <Text variant="caption" tone="muted">
          {t('examStage.moreMissing', { count: missing.length - MISSING_SHOWN })}
        </Text>
      )}
    </View>
  );
}

/**
 * Shared by topics and missing skills. The title takes the free width, which pushes the child to
 * the end of the row.
 */
function Row({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.row}>
      <Text variant="small" weight="bold" style={styles.rowTitle}>
        {title}
      </Text>
      <View>{children}</View>
    </View>
  );
}

/**
 * The title may shrink, so a long one wraps within the line instead of running past its edge.
 */
const styles = StyleSheet.create({
  head: { gap: 4 },
  titleLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 10 },
  title: { flexShrink: 1 },
  group: { gap: 8, marginTop: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 11 },
  rowTitle: { flex: 1 },
});
