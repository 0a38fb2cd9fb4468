/** For an endpoint's `baseUrl` option. The two sub-systems' base URLs differ in just that word. */
export const BaseUrlPresets = {
  getLiveBaseUrl: (baseUrl: string): string => baseUrl.replace('demo', 'live'),
  getDemoBaseUrl: (baseUrl: string): string => baseUrl.replace('live', 'demo'),
};
