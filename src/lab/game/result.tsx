/*
 * Shows how a finished game went: the score, the share of right answers, the longest streak and a
 * row for each contrast that came up. Everything is worked out from `played` on each render, by
 * `tally` for the totals and `summarize` for the contrasts. `worst` then decides the rest: with a
 * miss, the main button leads to the drill for those sounds and a banner names them; without one,
 * the button closes the game and the banner praises it. After a game without answers there are
 * neither rows nor banners.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { SCREENS } from '@/shell/navigation/screens';
import { Banner, Button, Card, Header, Screen, TapShield, Text } from '@/ui';
import { ContrastRow } from './contrast';
import { contrastKey, type PlayedRound, summarize, tally } from './rules';

/**
 * Holds answered rounds alone, so the total shown is the number of answers and not of the rounds
 * drawn.
 */
type CatchSoundResultProps = { played: readonly PlayedRound[]; onAgain: () => void; onExit: () => void };

export function CatchSoundResult({ played, onAgain, onExit }: CatchSoundResultProps) {
  const { t } = useTranslation();
  // Used with `replace`, so the drill takes the place of the game, and going back from it doesn't
  // lead to this result.
  const router = useRouter();
  // Three right answers and then a miss give 10 + 12 + 14 = 36 points, with `right` and `best`
  // both at 3.
  const { score, right, best } = tally(played);
  // `worst` goes by the number of misses, not by their share, and is null when nothing was missed.
  const { contrasts, worst } = summarize(played);
  // Renamed to the placeholders that the banner's title fills in. Null passes through and hides
  // the banner.
  const worstSounds = worst && { a: worst.soundA, b: worst.soundB };

  return (
    <Screen
      footer={
        <>
          {worst ? (
            <Button
              label={t('games.catchSound.practiceWorst', { a: worst.soundA, b: worst.soundB })}
              onPress={() =>
                router.replace({
                  pathname: SCREENS.minimalPairs.href,
                  params: { sound: worst.soundA, against: worst.soundB },
                })
              }
            />
          ) : (
            <Button label={t('games.catchSound.done')} onPress={onExit} />
          )}
          <TapShield>
            <Button variant="text" label={t('games.catchSound.again')} onPress={onAgain} />
          </TapShield>
        </>
      }
    >
      <Header leading="close" leadingLabel={t('games.catchSound.exit')} onLeadingPress={onExit} mode="luyen" />
      <Card style={styles.score}>
        <Text variant="overline" tone="muted" accessibilityRole="header">
          {t('games.catchSound.result')}
        </Text>
        <Text variant="display" accessibilityLabel={t('games.catchSound.score', { count: score })}>
          {score}
        </Text>
        <Text variant="bodyS" tone="muted" style={styles.centred}>
          {t('games.catchSound.resultSub', { right, total: played.length, best })}
        </Text>
      </Card>
      {contrasts.length > 0 && (
        <Card style={styles.contrasts}>
          <Text variant="bodyS" weight="bold" accessibilityRole="header">
            {t('games.catchSound.byContrast')}
          </Text>
          {contrasts.map((contrast) => (
            <ContrastRow key={contrastKey(contrast.soundA, contrast.soundB)} {...contrast}>
              <Text variant="small" tone="muted">
                {t('games.catchSound.rightOf', { right: contrast.right, total: contrast.total })}
              </Text>
            </ContrastRow>
          ))}
        </Card>
      )}
      {worstSounds && (
        <Banner title={t('games.catchSound.worstTitle', worstSounds)} message={t('games.catchSound.worstBody')} />
      )}
      {!worst && contrasts.length > 0 && <Banner variant="ok" message={t('games.catchSound.perfect')} />}
    </Screen>
  );
}

const styles = StyleSheet.create({
  score: { alignItems: 'center', gap: 4 },
  contrasts: { gap: 12 },
  centred: { textAlign: 'center' },
});
