/*
 * Lists the speech voices the device reports and speaks a sample with the one that is pressed. The
 * list is loaded on opening and again with each Reload; the groups, the count and the shared table
 * are worked out from it and the filter. Speech goes through `hush` first, which stops the current
 * voice and tells whether its caller is still the latest to ask, so that of several quick presses
 * the last one is heard. Leaving the screen calls it too.
 */
import { useEffect, useState } from 'react';
import { SectionList, Share, StyleSheet, TextInput, type TextInputProps, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { baseLanguage } from '@/core/language-tag';
import { listVoices, speak, stopSpeaking } from '@/platform/audio/speech';
import type { SpeechVoice } from '@/platform/audio/speech.types';
import { deviceInfo } from '@/platform/device-info';
import { Pressable } from '@/platform/pressable';
import { normalisedTag, sampleLanguage } from '@/sound/player/device-voice';
import { Button, Card, Text } from '@/ui';
import { MAX_FONT_SCALE } from '@/ui/text';
import { radii, touch, usePalette } from '@/ui/theme';
import { groupVoices, kindOf, sampleFor, voiceTable } from './dev-voice-list';

/** For developers: lists the speech voices of a real device and lets each be heard. Its texts aren't translated. */
export function DevVoices() {
  const insets = useSafeAreaInsets();
  const { colors } = usePalette();
  // Null until the first list arrives, which shows as loading; an empty list means the device
  // reported no voices and brings up the advice below.
  const [voices, setVoices] = useState<SpeechVoice[] | null>(null);
  const [error, setError] = useState('');
  // Opens on the voices for the current sample language; the function form works this out on the
  // first render alone.
  const [filter, setFilter] = useState(() => baseLanguage(sampleLanguage().tag));
  const [sample, setSample] = useState('');
  // The id of the voice marked as speaking. Nothing but `onEnd` takes the mark away, so Stop
  // relies on it being called.
  const [speaking, setSpeaking] = useState<string | null>(null);
  const [isSimulating, setSimulating] = useState(false);

  const [asked, setAsked] = useState(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each new value of `asked` is a request to load again.
  useEffect(() => {
    listVoices().then(setVoices, (reason: unknown) => setError(String(reason)));
  }, [asked]);
  // On leaving, this also raises the count, so a press that still waits in `play` gives up instead
  // of speaking after the screen is gone.
  useEffect(() => () => void hush(), []);

  const groups = groupVoices(voices ?? [], filter);
  const summary = summarise(voices ?? []);
  const shown = groups.reduce((count, { data }) => count + data.length, 0);

  async function play(voice: SpeechVoice) {
    if (!(await hush())) return;
    setSpeaking(voice.id);
    speak(sample.trim() || sampleFor(voice), {
      language: baseLanguage(voice.language),
      voiceId: voice.id,
      onEnd(end) {
        // The end of one voice may arrive after another was started: if A ends while B is marked,
        // the mark stays on B.
        setSpeaking((current) => (current === voice.id ? null : current));
        if (end instanceof Error) setError(`${voice.id}: ${end.message}`);
      },
    });
  }

  const header = (
    <View style={styles.header}>
      <Text variant="title">Voices (dev)</Text>
      <Text variant="small" tone="muted">
        {voices ? `${summary} · showing ${shown}` : 'Loading…'}
      </Text>
      {error !== '' && <Text tone="danger">{error}</Text>}
      <Field
        placeholder="Filter: en, es-MX, vi… (empty = all)"
        accessibilityLabel="Filter by language or name"
        autoCapitalize="none"
        autoCorrect={false}
        value={filter}
        onChangeText={setFilter}
      />
      <Field
        placeholder="Custom sample text (optional)"
        accessibilityLabel="Custom sample text"
        value={sample}
        onChangeText={setSample}
      />
      <View style={styles.buttons}>
        <SmallButton
          label="Reload"
          onPress={() => {
            setError('');
            setAsked(asked + 1);
          }}
        />
        <SmallButton label="Stop" onPress={() => void hush()} />
        <SmallButton
          label="Share"
          onPress={() => {
            // The summary counts all voices of the device, while the table holds the filtered
            // ones.
            Share.share({ message: `${summary}\n${voiceTable(groups)}` }).catch((reason) => setError(String(reason)));
          }}
        />
      </View>
      <Button
        size="sm"
        variant={isSimulating ? 'primary' : 'secondary'}
        label={isSimulating ? '42b: simulating NO target voice (tap to stop)' : '42b: simulate no target voice'}
        onPress={() => setSimulating(!isSimulating)}
      />
      {voices?.length === 0 && (
        <Text tone="danger">
          No voices reported. On Android, check Settings › Text-to-speech output (engine + voice data), then Reload.
        </Text>
      )}
    </View>
  );

  return (
    <SectionList
      sections={groups}
      keyExtractor={(voice) => voice.id}
      stickySectionHeadersEnabled
      style={{ backgroundColor: colors.canvas }}
      contentContainerStyle={[styles.list, { paddingTop: insets.top + 16, paddingBottom: insets.bottom + 24 }]}
      ListHeaderComponent={header}
      renderSectionHeader={({ section }) => (
        <View style={[styles.section, { backgroundColor: colors.canvas }]}>
          <Text weight="bold">{`${section.language} · ${section.data.length}`}</Text>
        </View>
      )}
      renderItem={({ item }) => (
        <VoiceRow voice={item} isSpeaking={item.id === speaking} onPress={() => void play(item)} />
      )}
    />
  );
}

/**
 * Shared by all callers, inside and outside the component; it only grows, so an old number is
 * never the latest again.
 */
let hushes = 0;

/** Ends what is being said. False when this was asked for again meanwhile, by another press or by leaving. */
async function hush(): Promise<boolean> {
  hushes += 1;
  // Press A takes 1, and press B takes 2 while A still waits: A then finds 1 against 2 and gives
  // up, B finds 2 and speaks. The count rises before the first await, so the order of the calls
  // decides, not the order in which the stops finish.
  const mine = hushes;
  await stopSpeaking().catch(() => {});
  return mine === hushes;
}

/** Everything but what the filter leaves. */
function summarise(voices: readonly SpeechVoice[]): string {
  // Normalised first, so 'en_US' and 'en-US' count as one language, while 'en-GB' would be
  // another.
  const languages = new Set(voices.map((voice) => normalisedTag(voice.language)));
  return `android ${deviceInfo.osVersion ?? '?'} · ${voices.length} voices · ${languages.size} languages`;
}

type VoiceRowProps = { voice: SpeechVoice; isSpeaking: boolean; onPress: () => void };

function VoiceRow({ voice, isSpeaking, onPress }: VoiceRowProps) {
  const { colors } = usePalette();
  return (
    <Pressable accessibilityRole="button" accessibilityLabel={`Play ${voice.name}`} onPress={onPress}>
      <Card style={[styles.row, { borderColor: isSpeaking ? colors.primary : colors.line }]}>
        <Text weight="semibold">{isSpeaking ? `▶ ${voice.name}` : voice.name}</Text>
        <Text variant="micro" tone="muted">
          {[voice.quality, kindOf(voice), voice.id].join(' · ')}
        </Text>
      </Card>
    </Pressable>
  );
}

/**
 * The props are spread first, so the placeholder colour, the font limit and the style set here win
 * over a caller's.
 */
function Field(props: TextInputProps) {
  const { colors } = usePalette();
  return (
    <TextInput
      {...props}
      placeholderTextColor={colors.faint}
      maxFontSizeMultiplier={MAX_FONT_SCALE}
      style={[styles.field, { borderColor: colors.lineStrong, backgroundColor: colors.surface, color: colors.ink }]}
    />
  );
}

const SmallButton = ({ label, onPress }: { label: string; onPress: () => void }) => (
  <Button size="sm" variant="secondary" label={label} onPress={onPress} fullWidth={false} style={styles.button} />
);

const styles = StyleSheet.create({
  list: { paddingHorizontal: 16, gap: 6 },
  header: { gap: 10, paddingBottom: 8 },
  buttons: { flexDirection: 'row', gap: 8 },
  button: { flex: 1 },
  section: { paddingVertical: 6 },
  row: { gap: 2 },
  field: {
    minHeight: touch.min,
    paddingHorizontal: 12,
    borderRadius: radii.md,
    borderWidth: 1,
  },
});
