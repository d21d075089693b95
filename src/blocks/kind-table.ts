/*
 * Pairs the kinds of block with the components that play them, drawn from this feature, vocab and
 * writing. A host asks `componentOf` for a kind and renders what it gets with the props of
 * `BlockKindProps`.
 */
import type { ComponentType } from 'react';
import type { BlockKindProps } from '@/block-kit';
import type { BlockKind } from '@/services/constants';
import { VocabBlock } from '@/vocab';
import { HandwriteBlock, TypingBlock } from '@/writing';
import { GrammarBlock } from './kinds/grammar/grammar-block';
import { LinkBlock } from './kinds/link/link-block';
import { ListenBlock } from './kinds/listen/listen-block';
import { QuizBlock } from './kinds/quiz/quiz-block';
import { ReadBlock } from './kinds/read/read-block';
import { SoundBlock } from './kinds/sound/sound-block';
import { SpeakBlock } from './kinds/speak/speak-block';
import { SpellBlock } from './kinds/spell/spell-block';
import { WriteBlock } from './kinds/write/write-block';

/**
 * The mapped type asks for an entry for each `BlockKind`, with that kind's own props: a new kind
 * doesn't compile until it has a component here.
 */
const BLOCK_COMPONENTS: { readonly [Kind in BlockKind]: ComponentType<BlockKindProps<Kind>> } = {
  vocab: VocabBlock,
  grammar: GrammarBlock,
  listen: ListenBlock,
  read: ReadBlock,
  write: WriteBlock,
  speak: SpeakBlock,
  quiz: QuizBlock,
  sound: SoundBlock,
  spell: SpellBlock,
  link: LinkBlock,
  handwrite: HandwriteBlock,
  typing: TypingBlock,
};

/**
 * The type parameter carries the kind through, so 'quiz' gives a component that takes quiz props,
 * not a union of them all.
 */
export const componentOf = <Kind extends BlockKind>(kind: Kind): ComponentType<BlockKindProps<Kind>> =>
  BLOCK_COMPONENTS[kind];
