/*
 * Shows which microphone is in use and lets the learner pick another one. The parent owns whether
 * the list is open and what a choice does, while the card works out which option is marked from
 * the stored preference. With the list closed a button takes its place, and where the platform
 * offers no choice or there is just one microphone, neither appears.
 */
import type { TFunction } from 'i18next';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useStored } from '@/core/storage';
import type { MicInput } from '@/sound/device.types';
import { type MicInputList, micInputs } from '@/sound/recorder/mic-inputs';
import { Button, Card, RadioRow, TapShield, Text } from '@/ui';

type InputCardProps = {
  inputs: MicInputList;
  disabled: boolean;
  /** Whether the list of microphones is open. */
  isChoosing: boolean;
  setChoosing: (isChoosing: boolean) => void;
  onChoose: (id: string | null) => void;
};

export function InputCard({ inputs: { current, all }, disabled, isChoosing, setChoosing, onChoose }: InputCardProps) {
  const { t } = useTranslation();
  const preferred = useStored(micInputs.preferred);
  // A preferred microphone that isn't connected now counts as no choice: with `h` stored and only
  // `b` in the list, the automatic option is marked. The stored preference stays as it is.
  const selected = all.some(({ id }) => id === preferred) ? preferred : null;

  // `null` stands for the automatic choice, in the marking as well as in `onChoose`.
  const option = (id: string | null) => ({
    selected: id === selected,
    disabled,
    onPress: () => {
      setChoosing(false);
      // Picking the marked option again just closes the list, so the parent doesn't throw away a
      // test result for nothing.
      if (id !== selected) onChoose(id);
    },
  });
  const choice = isChoosing ? (
    <TapShield>
      <View accessibilityRole="radiogroup" accessibilityLabel={t('micCheck.input.chooseTitle')} style={styles.options}>
        <RadioRow label={t('micCheck.input.auto')} note={t('micCheck.input.autoNote')} {...option(null)} />
        {all.map((input) => (
          <RadioRow key={input.id} label={inputLabel(t, input)} {...option(input.id)} />
        ))}
      </View>
    </TapShield>
  ) : (
    <Button
      variant="secondary"
      size="md"
      label={t('micCheck.input.change')}
      disabled={disabled}
      onPress={() => setChoosing(true)}
    />
  );

  return (
    <Card style={styles.card}>
      <View>
        <Text weight="bold">{t('micCheck.input.title')}</Text>
        <Text variant="bodyS" tone="soft">
          {current ? inputLabel(t, current) : t('micCheck.input.unknown')}
        </Text>
      </View>
      {micInputs.canChoose() && all.length > 1 && choice}
    </Card>
  );
}

function inputLabel(t: TFunction, { kind, name }: MicInput): string {
  const kindText = t(`micCheck.kind.${kind}`);
  // A built-in microphone goes by its kind even if it has a name, and so does one without a name.
  // Others show both, such as the kind for bluetooth with "Buds".
  return name && kind !== 'builtIn' ? t('micCheck.input.named', { kind: kindText, name }) : kindText;
}

const styles = StyleSheet.create({ card: { gap: 12 }, options: { gap: 8 } });
