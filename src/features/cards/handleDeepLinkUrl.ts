/**
 * Leads a phone's wallet that asks for it to the verification of its card. True when the link was one of these, whatever came of it.
 * Whoever handles links has waited for the customer.
 */
export async function handleDeepLinkUrl(url: string, params: Record<string, string>): Promise<boolean> {
  if (!url.includes('verify-apple')) return false;
  await (await import('./phone-wallets/handleVerifyAppleWalletUrl')).handleVerifyAppleWalletUrl(params);
  return true;
}
