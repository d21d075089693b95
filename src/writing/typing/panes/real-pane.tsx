/*
 * Takes the answer from a text field that the phone's own keyboard fills. For methods with a setup
 * it also offers a guide to installing that keyboard, and remembers it as installed once the typed
 * text shows it. The guide can send the learner back to the field to try the keyboard, which needs
 * the focus set after the sheet has gone.
 */
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, type TextInput, View } from 'react-native';
import { Button, Icon, Text, TextField } from '@/ui';
import { usePalette } from '@/ui/theme';
import { typedWithRealIme } from '../../keyboard/ime-syllables';
import { KeyboardGuide } from '../../keyboard/keyboard-guide';
import { useImeInstalled } from '../../keyboard/setup';
import type { PaneProps } from './pane';

/** No keyboard opens for a field under a sheet that is still closing. */
const SHEET_GONE_MS = 300;

/** The word is typed with the phone's own keyboard. */
export function RealPane({ block: { method }, mode, value, onChange, primary }: PaneProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // The hook is called even without a method, since hooks must run on each render; the id is then
  // empty.
  const [isInstalled, setInstalled] = useImeInstalled(method?.id ?? '');
  // `tried` hides the sheet just as `closed` does, but also tells `onGone` to focus the field.
  // After a plain close the field is left alone.
  const [guide, setGuide] = useState<'closed' | 'open' | 'tried'>('closed');
  const field = useRef<TextInput>(null);
  const focusTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Clears a focus that is still waiting when the pane goes away.
  useEffect(() => () => clearTimeout(focusTimer.current), []);
  // A direct method gets no setup, so neither the row nor the guide is drawn for it.
  const setup = method?.kind === 'direct' ? null : method?.setup;

  function type(text: string) {
    onChange(() => ({ final: text || null }));
    // The text is tested only while the keyboard isn't yet known to be installed; after that the
    // flag is left as it is.
    if (method && setup && !isInstalled && typedWithRealIme(text, method.keys, method.kind)) setInstalled(true);
  }
  function tryOut() {
    setGuide('tried');
    // A second try replaces the waiting focus, so only one timer runs at a time.
    clearTimeout(focusTimer.current);
    focusTimer.current = setTimeout(() => field.current?.focus(), SHEET_GONE_MS);
  }
  return (
    <View style={styles.pane}>
      <TextField
        ref={field}
        value={value.final ?? ''}
        onChangeText={type}
        onSubmitEditing={primary.disabled ? undefined : primary.onPress}
        placeholder={t(mode === 'mask' ? 'typing.real.maskPlaceholder' : 'typing.real.placeholder')}
        placeholderTextColor={colors.muted}
        accessibilityLabel={t('typing.real.label')}
        autoCapitalize="none"
        autoComplete="off"
        autoCorrect={false}
        spellCheck={false}
        returnKeyType="done"
        style={[styles.field, !value.final && styles.empty]}
      />
      {setup ? <SetupRow isInstalled={isInstalled} onOpen={() => setGuide('open')} /> : null}
      <Button {...primary} />
      {setup ? (
        <KeyboardGuide
          visible={guide === 'open'}
          setup={setup}
          onClose={() => setGuide('closed')}
          onTry={tryOut}
          // A slow browser is rid of the sheet only after the timer, and takes the focus away again.
          onGone={() => guide === 'tried' && field.current?.focus()}
        />
      ) : null}
    </View>
  );
}

/**
 * Until the keyboard is known to be installed this is a button that opens the guide. Afterwards it
 * is a note with a smaller way to the same guide, which stays within reach.
 */
function SetupRow({ isInstalled, onOpen }: { isInstalled: boolean; onOpen: () => void }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  if (!isInstalled)
    return <Button label={t('typing.real.setup')} variant="secondary" size="sm" icon="keyboard" onPress={onOpen} />;
  return (
    <View style={styles.installed}>
      <Icon name="check" size={18} color={colors.ok} />
      <Text variant="caption" tone="soft" style={styles.note}>
        {t('typing.real.installed')}
      </Text>
      <Button label={t('typing.real.howTo')} variant="text" onPress={onOpen} />
    </View>
  );
}

const styles = StyleSheet.create({
  pane: { gap: 12 },
  field: { minHeight: 56, paddingHorizontal: 12, fontSize: 22 },
  // The placeholder is a whole sentence, which would be cut off.
  empty: { fontSize: 13 },
  installed: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  note: { flex: 1 },
});
