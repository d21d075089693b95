import { type ReactNode, use, useEffect, useState } from 'react';
import { Modal, type ModalProps } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { useReducedMotion } from '@/platform/display/reduced-motion';
import { coverScreens } from '@/platform/over-screens';
import { raiseTapShields } from '../tap-shield';
import { NoticeContext, NoticeCover } from './notice-cover';

type ModalWindowProps = Pick<ModalProps, 'visible' | 'transparent' | 'supportedOrientations' | 'onDismiss'> & {
  label: string;
  onClose: () => void;
  children: ReactNode;
};

/**
 * A window above the app's own, and so above a notice in that. It draws the notice itself: hidden for that time, it
 * would lose all that is in it.
 */
export function ModalWindow({ visible = true, label, onClose, children, ...modal }: ModalWindowProps) {
  const isStill = useReducedMotion();
  const isCovered = use(NoticeContext) !== null;
  const [wasOpen, setOpen] = useState(false);
  // Under a notice nothing begins.
  const isOpen = visible && (wasOpen || !isCovered);
  if (isOpen !== wasOpen) setOpen(isOpen);
  useEffect(() => (isOpen ? raiseTapShields : undefined), [isOpen]);
  useEffect(() => (isOpen ? coverScreens() : undefined), [isOpen]);

  return (
    <Modal
      {...modal}
      visible={isOpen}
      animationType={isStill ? 'fade' : 'slide'}
      statusBarTranslucent
      navigationBarTranslucent
      aria-label={label}
      onRequestClose={() => {
        if (!isCovered) onClose();
      }}
    >
      <SafeAreaProvider>
        <NoticeCover>{children}</NoticeCover>
      </SafeAreaProvider>
    </Modal>
  );
}
