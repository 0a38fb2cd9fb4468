import type { ReactNode } from 'react';
import type { CoreViewProps, MarginKey } from '@/core/ui/CoreView';
import { notBuilt } from '@/core/util/notBuilt';

/** Offers free shares to whoever may still get some. */
export const GetFreeSharesTile = (_props: Pick<CoreViewProps, MarginKey>): ReactNode => notBuilt('free shares', null);
