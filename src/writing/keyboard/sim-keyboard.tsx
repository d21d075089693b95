// biome-ignore-all lint/suspicious/noArrayIndexKey: keys and their rows never change places.
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { Text } from '@/ui';
import { useIsLowWindow } from '@/ui/layout/window-class';
import { CandidateBar } from './candidate-bar';
import { Key } from './key';
import { KeySurface } from './key-button';
import { TextLine } from './text-line';

type Labels = readonly string[];

export const TONE_DIGITS: Labels = ['1', '2', '3', '4', '5', '6'];
const NONE: Labels = [];

type KeyRowsProps = { keys: readonly Labels[]; toneDigits?: Labels; onKey: (label: string) => void };

type SimKeyboardProps = KeyRowsProps & {
  committed: string;
  composing: string;
  placeholder?: string;
  /** Stands above the keys, which move under the finger if its height changes. */
  status?: ReactNode;
  /** How to type. It follows the status; in a low window it gives way to the keys and stands below them. */
  tip?: string;
  showCandidates?: boolean;
  candidates?: Labels;
  onPick?: (index: number) => void;
  onBackspace: () => void;
  onSpace: () => void;
  onCheck?: () => void;
  checkLabel?: string;
  checkDisabled?: boolean;
};

/** A keyboard that the app draws itself, so that nothing has to be installed. Its owner keeps what is typed. */
export function SimKeyboard(props: SimKeyboardProps) {
  const { t } = useTranslation();
  const { committed, composing, onCheck } = props;
  const checkLabel = props.checkLabel ?? t('typing.check');
  const isLow = useIsLowWindow();
  const tip = props.tip !== undefined && (
    <Text variant="micro" tone="muted">
      {props.tip}
    </Text>
  );
  return (
    <KeySurface style={styles.keyboard}>
      <TextLine committed={committed} composing={composing} placeholder={props.placeholder} />
      {props.status}
      {!isLow && tip}
      {props.showCandidates && (
        <CandidateBar candidates={props.candidates ?? NONE} composing={composing} onPick={props.onPick} />
      )}
      <View style={styles.keys}>
        <KeyRows keys={props.keys} toneDigits={props.toneDigits} onKey={props.onKey} />
        <View style={styles.row}>
          <Key look="function" label={t('typing.kb.backspace')} onPress={props.onBackspace} style={styles.backspace}>
            <Text variant="lead">⌫</Text>
          </Key>
          <Key look="key" label={t('typing.kb.space')} onPress={props.onSpace} style={styles.space}>
            <Text variant="small" tone="soft">
              {t('typing.kb.space')}
            </Text>
          </Key>
          {onCheck && (
            <Key
              look="primary"
              label={checkLabel}
              disabled={props.checkDisabled}
              onPress={onCheck}
              style={styles.check}
            >
              <Text variant="small" weight="bold" tone="onPrimary" numberOfLines={1}>
                {checkLabel}
              </Text>
            </Key>
          )}
        </View>
      </View>
      {isLow && tip}
    </KeySurface>
  );
}

/** Apart from the rest, so that a keystroke doesn't draw every key again. */
function KeyRows({ keys, toneDigits = NONE, onKey }: KeyRowsProps) {
  const rows = [toneDigits, ...keys];
  const columns = Math.max(1, ...rows.map((row) => row.length));
  const cell = { width: `${(100 / columns).toFixed(4)}%` } as ViewStyle;
  return rows.map((labels, row) => (
    <View key={row} style={styles.row}>
      {labels.map((label, place) => (
        <Key key={place} look={row === 0 ? 'function' : 'key'} label={label} onPress={() => onKey(label)} style={cell}>
          <Text variant={row === 0 ? 'small' : 'lead'} weight="medium">
            {label}
          </Text>
        </Key>
      ))}
    </View>
  ));
}

const styles = StyleSheet.create({
  // In a browser two quick taps would mark a letter, or zoom.
  keyboard: { gap: 10, userSelect: 'none', touchAction: 'manipulation' } as ViewStyle,
  keys: { marginHorizontal: -2, marginVertical: -3 },
  row: { flexDirection: 'row', justifyContent: 'center' },
  backspace: { flex: 1.3 },
  space: { flex: 3 },
  check: { flex: 2 },
});
