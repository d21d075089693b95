/*
 * Hands its props to Pill unchanged, while its type narrows what callers may pass.
 */
import type { IconName } from '../icon';
import { Pill } from '../pill';

type PathPillProps = { label: string; tone?: 'primary' | 'solid' | 'warn' | 'neutral'; icon?: IconName };

export const PathPill = (props: PathPillProps) => <Pill {...props} />;
