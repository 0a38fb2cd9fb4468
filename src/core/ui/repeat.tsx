import { type ReactNode, Fragment } from 'react';
import { range } from '../util/collections';

/** So many of the same, as placeholders are; a part of one counts as a whole one. */
export const repeat = (count: number, element: ReactNode) => range(0, count).map((index) => <Fragment key={index}>{element}</Fragment>);
