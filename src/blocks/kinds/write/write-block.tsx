import { useEffect, useState } from 'react';
import { type BlockKindProps, NextView, useBlockDraft, useSubmit } from '@/block-kit';
import { isRecord } from '@/core/is-record';
import { Editor } from './editor';
import { GradedText, type GradedTry } from './graded-text';

const draftOf = (text: string) => (text.trim() ? { text } : null);

export function WriteBlock({ block, submit, onDone, isSingleTry }: BlockKindProps<'write'>) {
  const { initial, save, noteEntry } = useBlockDraft();
  const [resumed] = useState(() => (isRecord(initial) && typeof initial.text === 'string' ? initial.text : ''));
  const [first, setFirst] = useState<GradedTry | null>(null);
  const [second, setSecond] = useState<GradedTry | null>(null);
  const [isEditing, setEditing] = useState(true);
  const { send, isSending, failure } = useSubmit(submit);

  // biome-ignore lint/correctness/useExhaustiveDependencies: only on opening; later it would undo what was typed.
  useEffect(() => {
    save(draftOf(resumed));
  }, []);

  async function sendText(text: string) {
    const result = await send({ text, rewriteOf: first?.result.attemptId ?? null });
    if (!result) return;
    if (first) setSecond({ text, result });
    else setFirst({ text, result });
    setEditing(false);
  }

  if (isEditing || !first) {
    const editor = (
      <Editor
        block={block}
        start={first?.text ?? resumed}
        fixes={first && (first.result.feedback?.fixes ?? [])}
        isSending={isSending}
        failure={failure}
        onChange={(text) => (first ? noteEntry() : save(draftOf(text)))}
        onSend={(text) => void sendText(text)}
      />
    );
    return first ? <NextView key="rewrite">{editor}</NextView> : editor;
  }

  const shown = second ?? first;
  const offersRewrite = !second && !isSingleTry && first.result.feedback?.rewrite;
  return (
    <NextView key="graded">
      <GradedText
        shown={shown}
        before={second && first.result}
        onRewrite={offersRewrite ? () => setEditing(true) : null}
        onContinue={() => onDone(shown.result)}
      />
    </NextView>
  );
}
