import { settings } from '@/core/util/buildSettings';

/** Those whose pictures go by another name. */
const providerKeys: Readonly<Record<string, string>> = {
  'de-xs2a-ing': 'xs2a-ing-germany',
  'fr-stet-caisse-epargne': 'stet-caisse-d-epargne',
  'fr-stet-bnp-paribas-mabanque': 'stet-bnp-paribas-ma-banque',
  'fr-stet-bnp-paribas-hellobank': 'stet-bnp-paribas-hello-bank',
  mock: 'mock-payments-gb-redirect',
};

const countryPrefix = /^(at|be|bg|ch|hr|cy|cz|dk|ee|fi|fr|de|gr|hu|is|ie|it|lv|li|lt|lu|mt|nl|no|pl|pt|ro|sk|si|es|se|uk)-/;

type Asset = { type: 'icon' } | { type: 'logo'; themeContentType: 'dark' | 'light' };

/** The picture of a bank that open banking knows by that id. */
export function getTrueLayerProviderAssetUrl({ providerId, asset }: { providerId: string; asset: Asset }): string {
  const key = Object.hasOwn(providerKeys, providerId) ? providerKeys[providerId]! : providerId.replace(countryPrefix, '');
  const picture = asset.type === 'icon' ? 'icon' : asset.themeContentType === 'light' ? 'logo-white' : 'logo';
  return `${settings.openBankingAssetsUrl}/${encodeURIComponent(key)}/${picture}.svg`;
}
