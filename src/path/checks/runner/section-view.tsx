import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { BlockBody, createAttempt, DraftOf } from '@/blocks';
import { showMessage } from '@/platform/dialogs';
import type { BlockAnswer } from '@/services/http/path/blocks-attempt.records';
import type { CheckAttempt, CheckSection } from '@/services/http/path/checks.records';
import { TapShield, Text } from '@/ui';
import { doneKeys } from '../../due/check-schedule';
import { draftScope } from '../check-requests';
import { type Closed, createSectionSender } from './section-sender';

type SectionViewProps = {
  check: CheckAttempt;
  section: CheckSection;
  position: { index: number; count: number };
  /** The gateway has these sections, and the learner goes on. */
  onDone: (keys: readonly string[]) => void;
  onSkip: () => void;
  onOver: () => void;
  onExit: () => void;
};

/** Plays one section as the block that it holds. Every section needs a view of its own, for its clock and its draft. */
export function SectionView({ check, section, position, onDone, onSkip, onOver, onExit }: SectionViewProps) {
  const { t } = useTranslation();
  const { key, skill, block } = section;
  const name = t(`checks.kind.${check.kind}`);

  const goOn = () => onDone([key]);
  function goOnFromClosed({ attempt: now, missed }: Closed) {
    // Told even to a learner who has left meanwhile: nothing else ever would. Of a check that was started over no answer
    // counts; the learner did that, and its result says so.
    if (missed && now.status !== 'failed') {
      showMessage(name, t(`checks.run.missed.${missed}`, { n: position.index + 1 }));
    }
    if (now.status === 'open') onDone(doneKeys(now));
    else onOver();
  }
  const [attempt] = useState(() =>
    createAttempt({ scope: draftScope(check.id), key, send: createSectionSender(check.id, key, goOnFromClosed) }),
  );
  const [isSending, setSending] = useState(false);

  function submit(answer: BlockAnswer) {
    setSending(true);
    return attempt.submit(block.kind, answer).finally(() => setSending(false));
  }

  return (
    <TapShield>
      <DraftOf attempt={attempt}>
        <BlockBody
          unit={{ id: block.unit, title: name, stage: '' }}
          block={block}
          position={position}
          submit={submit}
          onDone={goOn}
          onExit={onExit}
          isSingleTry
          chip={{ label: skill ? t(`ui.skill.${skill}`) : t(`ui.blockKind.${block.kind}`), skill }}
          besideChip={
            <Text variant="micro" weight="bold" tone="muted">
              {name}
            </Text>
          }
          skip={{
            label: t('checks.run.skip'),
            disabled: isSending,
            onPress: () => (attempt.isSubmitted() ? goOn() : onSkip()),
          }}
        />
      </DraftOf>
    </TapShield>
  );
}
