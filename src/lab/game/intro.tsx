/*
 * Shows the screen before a game: how many seconds it lasts, the contrasts that its pairs train,
 * and the button that starts it. The pairs are first folded into one entry for each contrast, and
 * each entry then looks up its level by the same key.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import type { SoundPair } from '@/services/http/account/content.records';
import type { SoundContrast } from '@/services/http/lab/games.records';
import { Button, Card, Header, PageTitle, Screen, Text } from '@/ui';
import { ContrastRow } from './contrast';
import { contrastKey, GAME_MS } from './rules';

type CatchSoundIntroProps = {
  pairs: readonly SoundPair[];
  levels: readonly SoundContrast[];
  onStart: () => void;
  onExit: () => void;
};

export function CatchSoundIntro({ pairs, levels, onStart, onExit }: CatchSoundIntroProps) {
  const { t } = useTranslation();
  // Several pairs can train the same two sounds. The first one gives the row its place.
  const contrasts = new Map(pairs.map(({ soundA, soundB }) => [contrastKey(soundA, soundB), { soundA, soundB }]));
  // The key keeps the order of the two sounds, so a level stored for z and s isn't found for s and
  // z. A contrast without a stored level gives undefined, and its row then shows 'none'.
  const levelOf = (key: string) => levels.find(({ soundA, soundB }) => contrastKey(soundA, soundB) === key)?.level;

  return (
    <Screen footer={<Button label={t('games.catchSound.start')} onPress={onStart} />}>
      <Header leading="close" leadingLabel={t('games.catchSound.exit')} onLeadingPress={onExit} mode="luyen" />
      <PageTitle
        title={t('games.catchSound.title')}
        sub={t('games.catchSound.intro', { seconds: GAME_MS / 1000 })}
        gap={8}
      />
      <Card style={styles.card}>
        <Text variant="bodyS" weight="bold" accessibilityRole="header">
          {t('games.catchSound.yourEar')}
        </Text>
        {[...contrasts].map(([key, sounds]) => (
          <ContrastRow key={key} {...sounds} level={levelOf(key) ?? 'none'} />
        ))}
      </Card>
    </Screen>
  );
}

const styles = StyleSheet.create({ card: { gap: 12 } });
