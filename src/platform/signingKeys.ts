import { createSigner } from './createSigner';

/** Made natively: in plain JavaScript a pair takes a phone half a minute. */
export const { generateKeyPair, sign } = createSigner(async () => {
  const { subtle } = await import('react-native-quick-crypto');
  return subtle as unknown as SubtleCrypto;
});
