import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Modal, StyleSheet, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { useReducedMotion } from '@/platform/reduced-motion';
import { Text } from '../text';
import { SheetPanel } from './sheet-panel';

type BottomSheetProps = {
  visible: boolean;
  onClose: () => void;
  title: string;
  description?: string;
  children?: ReactNode;
};

export function BottomSheet({ visible, onClose, title, description, children }: BottomSheetProps) {
  const { t } = useTranslation();
  const isStill = useReducedMotion();
  return (
    <Modal
      visible={visible}
      transparent
      animationType={isStill ? 'fade' : 'slide'}
      statusBarTranslucent
      navigationBarTranslucent
      aria-label={title}
      onRequestClose={() => onClose()}
    >
      <SafeAreaProvider>
        <SheetPanel onClose={onClose} closeLabel={t('common.close')}>
          <View accessible accessibilityRole="header" style={styles.heading}>
            <Text variant="h3" weight="bold">
              {title}
            </Text>
            {description ? (
              <Text variant="small" tone="muted">
                {description}
              </Text>
            ) : null}
          </View>
          {children}
        </SheetPanel>
      </SafeAreaProvider>
    </Modal>
  );
}

const styles = StyleSheet.create({ heading: { gap: 4 } });
