/*
 * Lays out the result of a speaking section, from the overall estimate down to single corrections.
 * The parts depend on what the score contains: tiers per item, criteria, speaking pace, upgrades
 * and added review items each appear only if they are there. Below them follow the model answer
 * and the retake, which load or record on their own and need only the section and its address.
 * Without a score there is just a notice.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { textOr } from '@/core/i18n/lookup';
import { ownMember } from '@/core/own-member';
import type { SpeakingScore, SpeakingSection } from '@/services/http/exam/exam-speaking.records';
import { Banner, Card, FixCard, Pill, Text } from '@/ui';
import { useBandTexts } from '../../kit/band/use-band-texts';
import { Disclaimer } from '../../kit/disclaimer';
import { OneThingCard } from '../one-thing-card';
import { SectionEstimate } from '../section-estimate';
import { ModelAnswer } from './model-answer';
import { Retake } from './retake';

/**
 * The tiers that get a colour of their own. Any other tier is still shown, in the neutral tone.
 */
const TIER_TONES: Record<string, 'ok' | 'warn'> = { high: 'ok', low: 'warn', none: 'warn' };

type SpeakingResultProps = { exam: string; attemptId: string; section: SpeakingSection };

export function SpeakingResult({ exam, attemptId, section }: SpeakingResultProps) {
  const { t } = useTranslation();
  const { score, retake } = section;
  // A finished attempt without a result is caught by the review screen before it gets here, so the
  // promise of a later result is made only where one can still come.
  if (score === null) return <Banner message={t('exam.review.later')} />;

  const { items = [], criteria, pronunciation, metrics, reviewAdded } = score;
  // For an empty list this is undefined, and the banner is left out. Otherwise the banner quotes
  // this first phrase and gives the count of them all.
  const [firstAdded] = reviewAdded;
  // The criteria are read from the data and not from a fixed list, so one without a translation
  // appears under its raw name. Pronunciation shares their card and is therefore shown only when
  // there are criteria; its pill, like the disclaimer at the end, tells whether it went into the
  // band.
  return (
    <>
      <SectionEstimate score={score.score} band={score.band} lo={score.lo} hi={score.hi} />
      {items.length > 0 && <ItemTiers items={items} />}
      {criteria && (
        <Card style={styles.rows}>
          {Object.entries(criteria).map(([name, value]) => (
            <Criterion key={name} label={textOr(t, `exam.criteria.${name}`, name)} value={value} />
          ))}
          {pronunciation && (
            <Criterion label={t('exam.speaking.result.pronunciation')} value={pronunciation.score}>
              <Pill
                label={t(pronunciation.inBand ? 'exam.speaking.result.inBand' : 'exam.speaking.result.notInBand')}
                tone={pronunciation.inBand ? 'ok' : 'neutral'}
              />
            </Criterion>
          )}
        </Card>
      )}
      {metrics && (
        <Text variant="small" tone="soft">
          {t('exam.review.wpm', { count: Math.round(metrics.wpm) })}
        </Text>
      )}
      <OneThingCard advice={score.oneThing} />
      {score.upgrades.map(({ said, better, why }) => (
        <FixCard key={`${said} ${better}`} wrong={said} right={better} why={why} />
      ))}
      {firstAdded && (
        <Banner
          variant="ok"
          message={t('exam.speaking.result.reviewAdded', { count: reviewAdded.length, quote: firstAdded.said })}
        />
      )}
      {section.modelAnswers.length > 0 && <ModelAnswer exam={exam} section={section} />}
      {retake && <Retake address={{ exam, attemptId, sectionKey: section.key }} retake={retake} />}
      <Disclaimer extra={t(pronunciation?.inBand ? 'exam.speaking.result.noteWithPron' : 'exam.review.speakingNote')} />
    </>
  );
}

/**
 * One row per item, for exams that grade their items in tiers.
 */
function ItemTiers({ items }: { items: NonNullable<SpeakingScore['items']> }) {
  const { t } = useTranslation();
  const title = t('exam.speaking.result.itemsTitle');
  // Items are numbered from 1 in the order given. The label names the kind where there is one, and
  // falls back to the number alone; an item without a tier keeps its row and shows a dash.
  return (
    <Card role="group" accessibilityLabel={title} style={styles.rows}>
      <Text weight="bold" accessibilityRole="header">
        {title}
      </Text>
      {items.map(({ id, kind, tier }, index) => (
        <View key={id} style={styles.row}>
          <Text variant="bodyS" style={styles.label}>
            {kind
              ? t('exam.speaking.result.itemLabel', {
                  n: index + 1,
                  kind: textOr(t, `exam.speaking.kind.${kind}`, kind),
                })
              : t('exam.speaking.result.itemN', { n: index + 1 })}
          </Text>
          {tier ? (
            <Pill
              label={textOr(t, `exam.speaking.tier.${tier}`, tier)}
              tone={ownMember(TIER_TONES, tier) ?? 'neutral'}
            />
          ) : (
            <Text tone="muted">{t('exam.band.dash')}</Text>
          )}
        </View>
      ))}
    </Card>
  );
}

/**
 * One criterion with its figure. The children, such as the pronunciation pill, sit beside the
 * label and not the figure, so the figures stay in one column. Null means not graded and is shown
 * as a dash, while 0 is written as a score.
 */
function Criterion({ label, value, children }: { label: string; value: number | null; children?: ReactNode }) {
  const { t } = useTranslation();
  const scale = useBandTexts();
  return (
    <View style={styles.row}>
      <View style={[styles.label, styles.wrapping]}>
        <Text variant="bodyS">{label}</Text>
        {children}
      </View>
      <Text weight="bold" style={styles.figures}>
        {value === null ? t('exam.band.dash') : scale.criterion(value, 'speaking')}
      </Text>
    </View>
  );
}

/**
 * `wrapping` lets a pill drop below a long label on a narrow screen instead of squeezing the
 * figure.
 */
const styles = StyleSheet.create({
  rows: { gap: 10 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  label: { flex: 1 },
  wrapping: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 2 },
  figures: { fontVariant: ['tabular-nums'] },
});
