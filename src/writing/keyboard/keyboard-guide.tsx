/*
 * Shows a sheet with numbered setup steps for one typing method, on the platform chosen in the
 * segmented control. The steps are worked out anew at each render from the setup name, the
 * platform and the target, so switching platform swaps the list with no further state. Visibility
 * belongs to the owner: closing and trying only call back, and the try button doesn't call onClose
 * here.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { textOr } from '@/core/i18n/lookup';
import { useTarget } from '@/core/target';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { canOpenAppSettings, openKeyboardSettings } from '@/platform/links';
import { BottomSheet, Button, SegmentedControl, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { useNumeral } from '../use-numeral';
import { SETUP_PLATFORMS, type SetupPlatform, setupStepKeys } from './setup';

type KeyboardGuideProps = {
  visible: boolean;
  setup: string;
  onClose: () => void;
  onTry: () => void;
  onGone?: () => void;
};

/** How to get the phone's own keyboard for a typing method. */
export function KeyboardGuide({ visible, setup, onClose, onTry, onGone }: KeyboardGuideProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const numeral = useNumeral();
  const [target] = useTarget();
  // Starts on Android whatever the device is, and the choice lasts as long as the component stays
  // mounted.
  const [platform, setPlatform] = useState<SetupPlatform>('android');
  // A text that comes back as the empty string counts as missing and ends the list: with texts for
  // steps 1, 2 and 4, two steps show. With none for step 1 the list is empty and the sheet says so
  // in place of steps.
  const steps = setupStepKeys(setup, platform, target, (key) => textOr(t, key, '') !== '');
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      onGone={onGone}
      title={t('typing.guide.title')}
      description={t('typing.guide.description')}
    >
      <SegmentedControl
        options={SETUP_PLATFORMS.map((value) => ({ value, label: t(`typing.guide.platform.${value}`) }))}
        value={platform}
        onChange={setPlatform}
      />
      {steps.length === 0 && (
        <Text variant="small" tone="muted">
          {t('typing.guide.empty')}
        </Text>
      )}
      {steps.map((key, index) => (
        <View key={key} style={styles.step}>
          <View
            {...readAsOne(t('typing.guide.step', { n: numeral(index + 1) }))}
            style={[styles.badge, { backgroundColor: colors.primarySoft }]}
          >
            <Text variant="caption" weight="bold" tone="primary">
              {numeral(index + 1)}
            </Text>
          </View>
          <Text variant="bodyS" style={styles.text}>
            {textOr(t, key, '')}
          </Text>
        </View>
      ))}
      {canOpenAppSettings && (
        <Button
          label={t('typing.guide.openSettings')}
          variant="secondary"
          onPress={() => void openKeyboardSettings()}
        />
      )}
      <Button label={t('typing.guide.try')} onPress={onTry} />
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  step: { flexDirection: 'row', alignItems: 'flex-start', gap: 10 },
  badge: { minWidth: 28, minHeight: 28, alignItems: 'center', justifyContent: 'center', borderRadius: radii.pill },
  text: { flex: 1, paddingTop: 3 },
});
