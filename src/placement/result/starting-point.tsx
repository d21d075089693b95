/*
 * Shows a finished result in one of two layouts. With a four-skill outcome the summary of the
 * skills leads, and the vocabulary follows if it was measured. Otherwise listening, speaking and
 * vocabulary stand side by side, followed by the track and the weak sounds. Both layouts end with
 * or include the goals, which vanish by themselves when there are none.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { targetName } from '@/core/i18n/lookup';
import type { PlacementOutcome } from '@/services/http/placement/placement.records';
import { Card, PageTitle, PhonemeTile, SampleBadge, Text } from '@/ui';
import { FourSkillsSummary } from './four-skills-summary';
import { Caption, CardGrid, GoalsCard, NoCertificateNote, SkillCard, StartCard, VocabCard } from './result-cards';
import { type Track, useStartTierName } from './start-tier';
import type { Result } from './use-outcome';

export function StartingPointTitle() {
  const { t } = useTranslation();
  return (
    <PageTitle
      kicker={t('placementV2.result.kicker', { target: targetName(t) })}
      title={t('placementV2.result.title')}
    />
  );
}

/** A result that stands for itself, such as that of a learner's first test. */
export function StartingPoint({ outcome, four }: Result) {
  const { t } = useTranslation();
  // The vocabulary card is dropped here when there is no estimate, whereas the shorter test below
  // keeps it and says that it wasn't measured.
  if (four) {
    return (
      <>
        <FourSkillsSummary four={four} />
        {outcome.vocabEst !== null && (
          <CardGrid>
            <VocabCard value={outcome.vocabEst} />
          </CardGrid>
        )}
        <SampleBadge labelKey="placementV2.result.sample" variant="caption" tone="muted" />
        <GoalsCard goals={outcome.goals} />
      </>
    );
  }
  // The skill cards get no colour here, which makes each explain the scale. `TrackCard` is a
  // component of its own so that its hook for the tier name runs only when there is a track.
  return (
    <>
      <CardGrid>
        <SkillCard icon="headphones" skill={t('placementV2.result.listening')} level={outcome.listening} />
        <SkillCard icon="mic" skill={t('placementV2.result.speaking')} level={outcome.speaking} />
        <VocabCard value={outcome.vocabEst} />
      </CardGrid>
      <NoCertificateNote />
      {outcome.track && <TrackCard track={outcome.track} outcome={outcome} />}
      <GoalsCard goals={outcome.goals} />
      {outcome.weakPhonemes.length > 0 && <WeakSounds sounds={outcome.weakPhonemes} />}
    </>
  );
}

function TrackCard({ track, outcome: { vocabEst, earlyExit, level } }: { track: Track; outcome: PlacementOutcome }) {
  const { t } = useTranslation();
  // Until the content pack is ready the tier is worked out without a tier list, as V1 for the core
  // track and V0 for the other. The name can therefore change once the pack arrives.
  const tier = useStartTierName(track, vocabEst);
  // The order matters: an early exit explains the result whatever the track, so it is checked
  // first. Level 0 makes a difference only on the foundation track; a core result with level 0
  // would still get the core text.
  function body() {
    if (earlyExit) return 'earlyExit';
    if (track === 'core') return 'trackCoreBody';
    return level === 0 ? 'trackFoundationZero' : 'trackFoundationBody';
  }
  return (
    <StartCard
      caption={t('placementV2.result.trackTitle')}
      line={t('placementV2.result.trackLine', { track: t(`placementV2.track.${track}`), tier })}
      body={t(`placementV2.result.${body()}`)}
    />
  );
}

/** No link to the sound map: that opens only once onboarding is over. */
function WeakSounds({ sounds }: { sounds: readonly string[] }) {
  const { t } = useTranslation();
  // The sound serves as the React key, and keys must be unique among siblings, so repeats are
  // removed first: three entries with one sound twice give two tiles.
  return (
    <Card style={styles.card}>
      <Text weight="bold">{t('onboarding.result.mapTitle')}</Text>
      <View style={styles.sounds}>
        {[...new Set(sounds)].map((ipa) => (
          <PhonemeTile key={ipa} ipa={ipa} level="bad" flex={0} />
        ))}
      </View>
      <Caption>{t('onboarding.result.mapHint', { count: sounds.length })}</Caption>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12 },
  sounds: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
