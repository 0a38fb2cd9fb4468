type Client = {
  userAgent?: string;
  /** The device's name, as the platform reports it. */
  deviceModel: string;
  application: string;
  isTablet: boolean;
  buildNumber: string;
  appVersion: string;
  osVersion: string;
  deviceId?: string;
  /** Absent while nobody is logged in. */
  accountId?: number;
};

/** What the client says of itself with every request. */
export function createApiHeaders(client: Client): Record<string, string> {
  const identification = [
    `application=${client.application}`,
    'os=ANDROID',
    `type=${client.isTablet ? 'TABLET' : 'PHONE'}`,
    `appVersion=${client.buildNumber}`,
    `version=${client.appVersion}`,
    `osVersion=${client.osVersion}`,
    client.deviceId && `dUUID=${client.deviceId}`,
    client.accountId !== undefined && `accountId=${client.accountId}`,
  ];
  return {
    ...(client.userAgent && { 'User-Agent': client.userAgent }),
    // People name their phones in any script, and a request with such a header is never sent.
    'X-Reriva-Device-Model': client.deviceModel.replace(/[^\x20-\x7e]/g, '?'),
    'X-Reriva-Client': identification.filter(Boolean).join(','),
  };
}
