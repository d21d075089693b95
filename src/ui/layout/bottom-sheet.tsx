import { type ReactNode, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { TapShield } from '../tap-shield';
import { Text } from '../text';
import { ModalWindow } from './modal-window';
import { SheetPanel } from './sheet-panel';

type BottomSheetProps = {
  visible: boolean;
  onClose: () => void;
  /** In a browser: the sheet has slid away and handed the focus back to what opened it. */
  onGone?: () => void;
  title: string;
  description?: string;
  children?: ReactNode;
};

export function BottomSheet({ visible, onClose, onGone, title, description, children }: BottomSheetProps) {
  const { t } = useTranslation();
  // Most sheets are never opened. One that was stays, so that it can slide away.
  const [wasOpened, setOpened] = useState(visible);
  if (visible && !wasOpened) setOpened(true);

  if (!wasOpened) return null;
  return (
    <ModalWindow visible={visible} transparent label={title} onClose={onClose} onDismiss={onGone}>
      {/* The sheet rises under the finger that has opened it. */}
      <TapShield style={styles.fill}>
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
      </TapShield>
    </ModalWindow>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, heading: { gap: 4 } });
