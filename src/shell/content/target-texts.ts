import { addTexts } from '@/core/i18n';
import type { TargetPack } from '@/core/target';

const TIER = /^[A-Z]\d{1,2}$/;

/** The app's key for a text that a target pack brings ("gloss.apple"), or null when the app has no use for it. */
export function appKeyOf(packKey: string, target: string): string | null {
  const cut = packKey.indexOf('.');
  const head = cut < 0 ? packKey : packKey.slice(0, cut);
  const rest = cut < 0 ? '' : packKey.slice(cut + 1);
  if (head === 'name') return cut < 0 ? `targetNames.${target}` : null;
  if (rest === '') return null;
  switch (head) {
    case 'tier':
      return TIER.test(rest) ? `vocab.tiers.${rest}` : null;
    case 'accent':
      return `targetPick.accent.${rest}`;
    case 'frame':
      return `vocab.frames.${rest}`;
    case 'tips': {
      const [group, ...item] = rest.split('.');
      return item.length > 0 ? `content.tips.${group}.${target}.${item.join('.')}` : null;
    }
    case 'example_gloss':
      return `vocab.exampleGloss.${target}.${rest}`;
    case 'gloss':
    case 'hints':
    case 'ime':
      return `content.${head}.${target}.${rest}`;
    default:
      return null;
  }
}

/** Adds a pack's texts to the message catalogue; tells how many. */
export function applyTargetStrings(pack: TargetPack | undefined): number {
  let count = 0;
  for (const [language, strings] of Object.entries(pack?.strings ?? {})) {
    const texts: Record<string, string> = {};
    for (const [packKey, text] of Object.entries(strings)) {
      const key = pack && appKeyOf(packKey, pack.target);
      if (key && text) texts[key] = text;
    }
    count += Object.keys(texts).length;
    addTexts(language, texts);
  }
  return count;
}
