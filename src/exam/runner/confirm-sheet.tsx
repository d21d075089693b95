import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { BottomSheet, Button, TapShield } from '@/ui';

type ConfirmSheetProps = {
  isOpen: boolean;
  onClose: () => void;
  title: string;
  description: string;
  /** The button that does it. */
  confirm: string;
  onConfirm: () => void;
};

/**
 * Asks before something that can't be taken back. Not with the system's dialog: the question itself must go when the
 * time runs out, or the section closes from elsewhere.
 */
export function ConfirmSheet({ isOpen, onClose, title, description, confirm, onConfirm }: ConfirmSheetProps) {
  const { t } = useTranslation();
  const goOn = () => {
    onClose();
    onConfirm();
  };
  return (
    <BottomSheet visible={isOpen} onClose={onClose} title={title} description={description}>
      <TapShield style={styles.choices}>
        <Button label={confirm} onPress={goOn} />
        <Button label={t('exam.section.confirmBack')} variant="secondary" onPress={onClose} />
      </TapShield>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({ choices: { gap: 10 } });
