import type { SceneAct } from '@/services/constants';

/** A scene's lesson: at its overview, at one `act`, or playing from one `shot`. */
export const sceneHref = (id: string, { act, shot }: { act?: SceneAct | null; shot?: string | null } = {}) => ({
  pathname: '/vocab/scene/[id]' as const,
  params: { id, ...(act ? { act } : {}), ...(shot ? { shot } : {}) },
});
