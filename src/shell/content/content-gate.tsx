import { type ReactNode, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useTarget } from '@/core/target';
import type { ContentBundle } from '@/services/http/account/content.records';
import { Banner, DataPending, Header, Screen } from '@/ui';
import { useGoBack } from '../navigation/go-back';
import { useContent } from './content-store';

type ContentGateProps = {
  /** Whether the bundle has what the screen needs. */
  when?: (data: ContentBundle) => boolean;
  children: (data: ContentBundle) => ReactNode;
};

const always = () => true;

/**
 * Shows a screen once the drills of the target language are there. The screen keeps the bundle that it opened with:
 * a newer one must not put another sentence under a recording that is being made.
 */
export function ContentGate({ when = always, children }: ContentGateProps) {
  const { t } = useTranslation();
  const [target] = useTarget();
  const goBack = useGoBack('/');
  const content = useContent();
  const [opened, setOpened] = useState<{ target: string; data: ContentBundle } | null>(null);
  if (content.status === 'ready' && opened?.target !== target && when(content.data)) {
    setOpened({ target, data: content.data });
  }

  if (opened?.target === target) return children(opened.data);
  return (
    <Screen>
      <Header leading="back" onLeadingPress={goBack} />
      <DataPending load={content} />
      {content.status === 'ready' && <Banner message={t('common.noContent')} />}
    </Screen>
  );
}
