import { pieIconPaths } from './icons/pieIconPaths';

/** Pictures that a pie may have, by their names on the image host. */
export const PieIcons: readonly string[] = Object.keys(pieIconPaths);
