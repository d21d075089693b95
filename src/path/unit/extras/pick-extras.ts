/*
 * Finds the optional links of a unit in two steps. loadExtras does the fetching: the details of
 * each link and, where a link names a film, the film list. pickExtras then joins those details to
 * the blocks without waiting for anything, and keeps their order.
 */
import { linkFeatureOf } from '@/blocks';
import { waitBriefly } from '@/core/wait';
import { loadFilms } from '@/scenes';
import { services } from '@/services';
import type { PathBlockOf } from '@/services/http/path/blocks.records';
import type { PathUnitBlock } from '@/services/http/path/path.records';

type LinkDetail = Pick<PathBlockOf<'link'>, 'feature' | 'optional' | 'ref'>;
type Feature = NonNullable<ReturnType<typeof linkFeatureOf>>['feature'];

type UnitExtra = Pick<PathUnitBlock, 'id' | 'minutes' | 'state'> & {
  title: string;
  feature: Feature;
  ref: string | null;
};

/** The optional links of a unit to features that this version knows. */
export function pickExtras(
  blocks: readonly PathUnitBlock[],
  details: ReadonlyMap<string, LinkDetail>,
  defaultTitle: (feature: Feature) => string,
): UnitExtra[] {
  return blocks.flatMap(({ id, kind, title, minutes, state }) => {
    const detail = details.get(id);
    const feature = detail && linkFeatureOf(detail.feature)?.feature;
    // An empty array drops the block from flatMap; a link whose details didn't load ends here too.
    if (kind !== 'link' || !detail?.optional || !feature) return [];
    return { id, title: title ?? defaultTitle(feature), feature, ref: detail.ref, minutes, state };
  });
}

/** Never fails: a link that doesn't load is no extra, and without the films theirs are plain rows. */
export async function loadExtras(unitId: string, blocks: readonly PathUnitBlock[]) {
  const details = new Map<string, LinkDetail>();
  const links = blocks.filter(({ kind }) => kind === 'link');
  await Promise.all(
    links.map(async ({ id }) => {
      // Caught for each link, since a single rejection would fail Promise.all and lose the others.
      const block = await services.blocks.get(unitId, id).catch(() => null);
      if (block?.kind === 'link') details.set(id, block);
    }),
  );
  // Films are fetched only for a scene link with a ref; otherwise, or when loading fails, filmList
  // is [].
  const hasFilm = [...details.values()].some(({ feature, ref }) => feature === 'scene' && ref);
  return { details, filmList: (hasFilm && (await waitBriefly(loadFilms()).catch(() => null))) || [] };
}
