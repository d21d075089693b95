/*
 * Shows how the learner stands on the criteria for the next tier: vocabulary size, listening and
 * words used. Each part of the status that is present becomes a tile with the value reached and a
 * line that says either that it is met or what is still needed. Whether a criterion is met comes
 * from the status and isn't worked out here.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatInteger } from '@/core/formatters';
import type { TierUpStatus } from '@/services/http/vocabulary/vocab.records';
import { Icon, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { Stat, StatRow } from '../tiers/stat';

export function Criteria({ status: { size, listening, used } }: { status: TierUpStatus }) {
  const { t, i18n } = useTranslation();
  // Formats for the current language. Where a text also takes `count`, that stays the raw number,
  // since i18next picks the plural form by it.
  const whole = (value: number) => formatInteger(value, i18n.language);
  // A listening total of 0 means there is no score yet, so a dash stands for the value and the
  // line asks for the test. Otherwise `need` is a fraction shown as a percentage. The rounding
  // matters: 0.29 * 100 gives 28.999999999999996 in floating point, which should read 29.
  return (
    <StatRow>
      {size && (
        <Criterion
          label={t('vocabProgress.tierUp.size')}
          value={t('vocabProgress.approx', { value: whole(size.value) })}
          ok={size.ok}
          need={t('vocabProgress.tierUp.needSize', { value: whole(size.need) })}
        />
      )}
      {listening && (
        <Criterion
          label={t('vocabProgress.tierUp.listening')}
          value={
            listening.total > 0
              ? t('vocabProgress.tierUp.listeningValue', { correct: listening.correct, total: listening.total })
              : '—'
          }
          ok={listening.ok}
          need={
            listening.total > 0
              ? t('vocabProgress.tierUp.needListening', { value: whole(Math.round(listening.need * 100)) })
              : t('vocabProgress.tierUp.needTest')
          }
        />
      )}
      {used && (
        <Criterion
          label={t('vocabProgress.tierUp.used')}
          value={t('vocabProgress.tierUp.usedValue', { count: used.value, value: whole(used.value) })}
          ok={used.ok}
          need={t('vocabProgress.tierUp.needUsed', { count: used.need, value: whole(used.need) })}
        />
      )}
    </StatRow>
  );
}

/**
 * `ok` drives the icon, the colour and the text together. `need` gives way to the "met" text once
 * the criterion is fulfilled, so callers can pass it in either case.
 */
function Criterion({ label, value, ok, need }: { label: string; value: string; ok: boolean; need: string }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <Stat label={label} value={value}>
      <View style={styles.line}>
        <Icon name={ok ? 'check' : 'info'} size={14} color={ok ? colors.ok : colors.warn} />
        <Text variant="micro" weight="semibold" tone={ok ? 'ok' : 'warn'} style={styles.text}>
          {ok ? t('vocabProgress.tierUp.met') : need}
        </Text>
      </View>
    </Stat>
  );
}

/**
 * The text takes the width left beside the icon, so a long requirement wraps instead of running
 * out of the tile.
 */
const styles = StyleSheet.create({ line: { flexDirection: 'row', alignItems: 'center', gap: 6 }, text: { flex: 1 } });
