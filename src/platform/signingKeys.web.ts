import { createSigner } from './createSigner';

export const { generateKeyPair, sign } = createSigner(async () => crypto.subtle);
