import { type ReactNode, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { targetName } from '@/core/i18n/lookup';
import { getSelfReport } from '@/core/storage';
import { Button, Card, PageTitle, Pill, Screen, Text } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { useStartTierName } from '../result/start-tier';
import { skipReason } from './skip';
import { useSkippedWays } from './walk';

export function SkippedScreen() {
  const { t } = useTranslation();
  useGuide('placementSkipped');
  const { goOn, testNow, isFinishing } = useSkippedWays();
  const [reason] = useState(skipReason);
  const [level] = useState(getSelfReport);
  const isFoundation = reason === 'cant_read' || level === 0 || level === 1;
  const track = isFoundation ? 'foundation' : 'core';
  const tier = useStartTierName(track, null);

  function body() {
    if (reason === 'cant_read') return t('placementV2.skipped.bodyCantRead');
    if (level === null) return t('placementV2.skipped.bodyNoLevel');
    return t('placementV2.skipped.body', { level: t(`selfLevel.level.${level}.title`) });
  }

  return (
    <Screen
      spacing={20}
      footer={
        <>
          <Button label={t('placementV2.skipped.continue')} disabled={isFinishing} onPress={goOn} />
          <Button variant="text" label={t('placementV2.skipped.testNow')} disabled={isFinishing} onPress={testNow} />
        </>
      }
    >
      <PageTitle
        kicker={t('placementV2.skipped.kicker', { target: targetName(t) })}
        title={t('placementV2.skipped.title')}
        sub={body()}
      />
      <Card style={styles.rows}>
        <Row label={t('placementV2.skipped.track')}>{t(`placementV2.track.${track}`)}</Row>
        <Row label={t('placementV2.skipped.tier')}>{t('placementV2.skipped.tierValue', { tier })}</Row>
        <Row label={t('placementV2.skipped.conversation')}>
          {t(isFoundation ? 'placementV2.skipped.conversationFoundation' : 'placementV2.skipped.conversationCore')}
        </Row>
        <Row label={t('placementV2.skipped.measured')}>
          <Pill tone="neutral" label={t('placementV2.result.notMeasured')} />
        </Row>
      </Card>
      <Text variant="small" tone="muted">
        {t('placementV2.skipped.later')}
      </Text>
    </Screen>
  );
}

function Row({ label, children }: { label: string; children: ReactNode }) {
  return (
    <View style={styles.row}>
      <Text variant="small" tone="muted" style={styles.label}>
        {label}
      </Text>
      {typeof children === 'string' ? (
        <Text variant="small" weight="bold" style={styles.value}>
          {children}
        </Text>
      ) : (
        <View>{children}</View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  rows: { gap: 14 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  label: { flex: 1 },
  value: { maxWidth: '60%', textAlign: 'right' },
});
