import { notBuilt } from '@/core/util/notBuilt';

/** Leads a phone wallet that asks for it to the verification of its card. True when the link was one of these. */
export const handleDeepLinkUrl = (_url: string, _params: Record<string, string>): Promise<boolean> =>
  notBuilt('cards in phone wallets', Promise.resolve(false));
