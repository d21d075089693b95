/*
 * Shows what was heard in one take and rates it twice, for pronunciation and for structure, each
 * as a coloured pill. If the structure is off and a corrected sentence came along, that is shown
 * with a hint and a button to hear it. The sentence goes back through onListen, because the
 * playback belongs to the speaking step.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import { scoreToLevel } from '@/services/http/lab/pronunciation-result.records';
import type { SpokenFrame } from '@/services/http/path/grammar.records';
import { Button, Card, Pill, Text } from '@/ui';

/**
 * Has to cover each level that scoreToLevel can return, as the level picks the tone directly.
 */
const LEVEL_TONES = { good: 'ok', near: 'warn', bad: 'danger', none: 'neutral' } as const;
const STRUCTURE_TONES = { ok: 'ok', near: 'warn', off: 'danger' } as const;

type SpeakVerdictProps = { verdict: SpokenFrame; onListen: (fix: string) => void };

/**
 * A fix that comes with a structure of "ok" isn't shown. Only the hint code "follow_frame" has its
 * own text, and any other value or none gets the text for "almost".
 */
export function SpeakVerdict({ verdict: { transcript, pron, structure, fix, hintCode }, onListen }: SpeakVerdictProps) {
  const { t } = useTranslation();
  // The pronunciation may be missing while the rest of the verdict is there. The label then says
  // so instead of showing a number.
  const level = scoreToLevel(pron?.score);
  // Only the number shown is rounded: 78.6 reads as 79, while the level comes from 78.6 itself.
  const pronLabel = pron
    ? t('grammar.pronValue', { score: Math.round(pron.score), level: t(`grammar.pronLevel.${level}`) })
    : t('grammar.pronNone');
  return (
    <Card aria-live="polite" style={styles.card}>
      <Text variant="overline" tone="muted">
        {t('grammar.youSaid')}
      </Text>
      <Text variant="sentence" language={getTarget()}>
        {t('grammar.saidQuote', { text: transcript })}
      </Text>
      <Row label={t('grammar.pronRow')}>
        <Pill label={pronLabel} tone={LEVEL_TONES[level]} />
      </Row>
      <Row label={t('grammar.structureRow')}>
        <Pill label={t(`grammar.structure.${structure}`)} tone={STRUCTURE_TONES[structure]} />
      </Row>
      {structure !== 'ok' && fix ? (
        <View style={styles.fix}>
          <Text variant="small" tone="soft">
            {t(`grammar.speakHint.${hintCode === 'follow_frame' ? 'follow_frame' : 'almost'}`)}
          </Text>
          <Text weight="bold" language={getTarget()}>
            {fix}
          </Text>
          <Button
            label={t('grammar.listenFix')}
            icon="speaker"
            variant="text"
            size="sm"
            fullWidth={false}
            onPress={() => onListen(fix)}
          />
        </View>
      ) : null}
    </Card>
  );
}

function Row({ label, children }: { label: string; children: ReactNode }) {
  return (
    <View style={styles.row}>
      <Text variant="bodyS" tone="soft">
        {label}
      </Text>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 8 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  fix: { gap: 2, marginTop: 4 },
});
