/*
 * Makes RSA key pairs and signs messages through the Web Crypto implementation that the caller
 * supplies. Keys leave as PEM text and come back as such for each signature, so nothing is kept
 * between calls.
 */
import { fromBase64, toBase64 } from './base64';

/** Both as PEM text. */
export type KeyPair = { public: string; private: string };

const algorithm = { name: 'RSASSA-PKCS1-v1_5', hash: 'SHA-256' };

/**
 * Base64 is cut into lines of 64 characters, the last one shorter; the empty last item ends the
 * text with a line break.
 */
const toPem = (label: string, key: ArrayBuffer): string =>
  [`-----BEGIN ${label}-----`, ...(toBase64(new Uint8Array(key)).match(/.{1,64}/g) ?? []), `-----END ${label}-----`, ''].join('\n');

/**
 * Undoes toPem: without the label lines and all white space, only the Base64 is left.
 */
const fromPem = (pem: string) => fromBase64(pem.replace(/-----[^-]+-----|\s/g, ''));

/** RSA keys of 2048 bits, and SHA-256 signatures as Base64. */
export function createSigner(getSubtle: () => Promise<SubtleCrypto>) {
  return {
    async generateKeyPair(): Promise<KeyPair> {
      const subtle = await getSubtle();
      const details = { ...algorithm, modulusLength: 2048, publicExponent: new Uint8Array([1, 0, 1]) };
      // The keys must be extractable, or exportKey below would reject.
      const { publicKey, privateKey } = await subtle.generateKey(details, true, ['sign', 'verify']);
      return {
        public: toPem('PUBLIC KEY', await subtle.exportKey('spki', publicKey)),
        private: toPem('PRIVATE KEY', await subtle.exportKey('pkcs8', privateKey)),
      };
    },
    async sign(privateKey: string, message: string): Promise<string> {
      const subtle = await getSubtle();
      const key = await subtle.importKey('pkcs8', fromPem(privateKey), algorithm, false, ['sign']);
      return toBase64(new Uint8Array(await subtle.sign(algorithm, key, new TextEncoder().encode(message))));
    },
  };
}
