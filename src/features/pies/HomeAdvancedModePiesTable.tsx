import type { ReactNode } from 'react';
import { notBuilt } from '@/core/util/notBuilt';

/** The account's pies, in the table of the advanced home. */
export const HomeAdvancedModePiesTable = (): ReactNode => notBuilt('the table of pies', null);
