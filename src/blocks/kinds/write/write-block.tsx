/*
 * Switches between writing a text and reading its grading. `start` holds what the editor opens
 * with and, for a rewrite, the first try; `graded` holds the sent text with its result and picks
 * the view. From the grading, `rewrite` moves both into `start` and clears `graded`, which mounts
 * a new editor. Once `before` is set, no further rewrite is offered.
 */
import { useEffect, useState } from 'react';
import { type BlockKindProps, NextView, useBlockDraft, useSubmit } from '@/block-kit';
import { Editor } from './editor';
import { GradedText, type GradedTry } from './graded-text';
import { draftOf, firstTryOf, restoreText } from './write-draft';

export function WriteBlock({ block, submit, onDone, isSingleTry }: BlockKindProps<'write'>) {
  const { initial, save } = useBlockDraft();
  /** What the editor begins with. */
  const [start, setStart] = useState(() => restoreText(initial));
  const [graded, setGraded] = useState<GradedTry | null>(null);
  const { send, isSending, failure } = useSubmit(submit);
  const { before } = start;

  // biome-ignore lint/correctness/useExhaustiveDependencies: only on opening; later it would undo what was typed.
  useEffect(() => {
    save(draftOf(start));
  }, []);

  async function sendText(text: string) {
    // A first text sends `rewriteOf: null`; a rewrite names the attempt that it improves on.
    const result = await send({ text, rewriteOf: before?.attemptId ?? null });
    // Without a result the editor stays mounted, so the typed text isn't lost.
    if (result) setGraded({ text, result });
  }

  if (!graded) {
    const editor = (
      <Editor
        block={block}
        start={start.text}
        fixes={before?.fixes ?? null}
        isSending={isSending}
        failure={failure}
        onChange={(text) => save(draftOf({ text, before }))}
        onSend={(text) => void sendText(text)}
      />
    );
    return before ? <NextView key="rewrite">{editor}</NextView> : editor;
  }

  const { text, result } = graded;
  const offersRewrite = !before && !isSingleTry && result.feedback?.rewrite;
  function rewrite() {
    // The new editor reads `start` as it mounts, so this has to change together with `graded`.
    setStart({ text, before: firstTryOf(result) });
    setGraded(null);
  }
  return (
    <NextView key="graded">
      <GradedText
        shown={graded}
        before={before}
        onRewrite={offersRewrite ? rewrite : null}
        onContinue={() => onDone(result)}
      />
    </NextView>
  );
}
