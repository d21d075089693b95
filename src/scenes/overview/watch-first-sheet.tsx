/*
 * Asks whether the learner would rather watch the scene before the act they picked, and can
 * remember a wish not to be asked again. Both buttons and a dismissal go through `close`, which
 * stores the tick if it is set and then reports `listen`, the waiting act or null. The parent
 * shows and hides the sheet through `waiting`, and calls `skipsWatchFirst` before it does so.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { storage } from '@/core/storage';
import { Pressable } from '@/platform/pressable';
import type { SceneAct } from '@/services/constants';
import { BottomSheet, Button, Icon, Text } from '@/ui';
import { touch, usePalette } from '@/ui/theme';

const SKIP_KEY = 'scene.skipWatchFirst';

/**
 * Only a stored true skips the question, so a device on which nothing was ever stored still asks.
 */
export const skipsWatchFirst = () => storage.getBoolean(SKIP_KEY) === true;

/** `waiting` is the act that the learner asked for. */
type WatchFirstSheetProps = { waiting: SceneAct | null; onClose: (choice: SceneAct | null) => void };

export function WatchFirstSheet({ waiting, onClose }: WatchFirstSheetProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const [isTicked, setTicked] = useState(false);

  function close(choice: SceneAct | null) {
    // Ticking the box alone stores nothing; it takes effect on closing, and a dismissal counts
    // too. Closing without a tick leaves the stored value as it was.
    if (isTicked) storage.set(SKIP_KEY, true);
    onClose(choice);
  }

  const box = isTicked
    ? { borderColor: colors.primary, backgroundColor: colors.primary }
    : { borderColor: colors.muted };
  return (
    <BottomSheet
      visible={waiting !== null}
      onClose={() => close(null)}
      title={t('scene.watchFirst.title')}
      description={t('scene.watchFirst.body')}
    >
      <Button label={t('scene.watchFirst.watch')} onPress={() => close('listen')} />
      <Button
        variant="secondary"
        label={t(waiting === 'cloze' ? 'scene.watchFirst.anywayCloze' : 'scene.watchFirst.anywayWords')}
        onPress={() => close(waiting)}
      />
      <Pressable
        accessibilityRole="checkbox"
        accessibilityLabel={t('scene.watchFirst.dontAsk')}
        accessibilityState={{ checked: isTicked }}
        onPress={() => setTicked(!isTicked)}
        style={styles.row}
      >
        <View style={[styles.box, box]}>
          {isTicked && <Icon name="check" size={14} strokeWidth={3} color={colors.onPrimary} />}
        </View>
        <Text variant="bodyS" tone="soft">
          {t('scene.watchFirst.dontAsk')}
        </Text>
      </Pressable>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: touch.min },
  box: { width: 22, height: 22, alignItems: 'center', justifyContent: 'center', borderWidth: 2, borderRadius: 6 },
});
