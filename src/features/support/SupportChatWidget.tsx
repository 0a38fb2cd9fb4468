import type { ReactNode } from 'react';
import type { CoreViewProps, MarginKey } from '@/core/ui/CoreView';
import { notBuilt } from '@/core/util/notBuilt';

type Props = Pick<CoreViewProps, MarginKey> & { sourceUI: string; conversationStatus: string };

/** A conversation with the support that waits for the customer. */
export const SupportChatWidget = (_props: Props): ReactNode => notBuilt('the support chat', null);
