import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { GrammarBlock } from '@/blocks';
import { activeNow } from '@/core/active-time';
import { services } from '@/services';
import type { PathBlockOf } from '@/services/http/path/blocks.records';
import { useGoBack } from '@/shell/navigation/go-back';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { IconButton, Screen, Text } from '@/ui';

const blockOf = (point: string): PathBlockOf<'grammar'> => ({
  id: `relearn:${point}`,
  unit: '',
  kind: 'grammar',
  point,
  title: null,
  minutes: 6,
  skill: null,
  grading: 'machine',
  microSkills: [],
  layer: null,
});

/** A grammar point learnt again outside any unit. It keeps no draft: every visit begins at the first step. */
export function GrammarPointScreen({ point }: { point: string }) {
  const { t } = useTranslation();
  const leave = useGoBack(PATH_ROUTES.review);
  const [startedAt] = useState(activeNow);
  const title = t('reviewTab.relearnHeader');

  const header = (
    <View style={styles.header}>
      <IconButton icon="close" label={t('common.back')} onPress={leave} style={styles.close} />
      <Text variant="overline" tone="muted" style={styles.title}>
        {title}
      </Text>
    </View>
  );
  return (
    <Screen avoidKeyboard topGap={8} spacing={12} top={header}>
      <GrammarBlock
        unit={{ id: '', title, stage: '' }}
        block={blockOf(point)}
        position={{ index: 0, count: 1 }}
        submit={(answer) => services.reviewQueue.relearn(point, answer, (activeNow() - startedAt) / 1000)}
        onDone={leave}
        onExit={leave}
        isSingleTry={false}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  close: { marginStart: -12 },
  title: { flex: 1 },
});
