import { createApiHeaders } from './apiHeaders';

const client = {
  deviceModel: "Ádas 'phone'",
  application: 'zelvio',
  isTablet: false,
  buildNumber: '7',
  appVersion: '8.8.0',
  osVersion: '15',
};

test('the identification leaves out what is absent', () => {
  expect(createApiHeaders(client)).toEqual({
    'X-Reriva-Device-Model': "?das 'phone'",
    'X-Reriva-Client': 'application=zelvio,os=ANDROID,type=PHONE,appVersion=7,version=8.8.0,osVersion=15',
  });
  expect(createApiHeaders({ ...client, isTablet: true, userAgent: 'a', deviceId: 'd', accountId: 5 })).toMatchObject({
    'User-Agent': 'a',
    'X-Reriva-Client': 'application=zelvio,os=ANDROID,type=TABLET,appVersion=7,version=8.8.0,osVersion=15,dUUID=d,accountId=5',
  });
});
