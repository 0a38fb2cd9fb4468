import type { ReactNode } from 'react';
import type { CoreViewProps, MarginKey } from '@/core/ui/CoreView';
import { notBuilt } from '@/core/util/notBuilt';

type Props = Pick<CoreViewProps, MarginKey> & { id: string; disableHeightAnimation?: boolean };

/** What is offered at that place of the app. */
export const Plug = (_props: Props): ReactNode => notBuilt('offers on the app’s pages', null);
