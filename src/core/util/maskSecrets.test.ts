import { maskSecrets } from './maskSecrets';

test.each<[string, unknown, unknown]>([
  ['nested fields and lists', { a: [{ password: 'x', username: 'ada' }] }, { a: [{ password: '****', username: 'ada' }] }],
  ['a whole record under a secret name', { loginTokens: { live: 'x' } }, { loginTokens: '****' }],
  [
    'headers',
    { Cookie: 'ZELVIO_SESSION_LIVE=1', 'set-cookie': ['a'], 'X-App': 'a' },
    { Cookie: '****', 'set-cookie': '****', 'X-App': 'a' },
  ],
  [
    'numbers',
    { cardPin: 1234, cvv: 123, sortCode: '1', taxId: 'AB1', accountSession: 'x', drivingLicenceNumber: '1', rsaPrivateKey: 'x' },
    {
      cardPin: '****',
      cvv: '****',
      sortCode: '****',
      taxId: '****',
      accountSession: '****',
      drivingLicenceNumber: '****',
      rsaPrivateKey: '****',
    },
  ],
  [
    'what only sounds like it',
    { hasPasscode: true, spin: 1, currencyCode: 'GBP', statusCode: 404, pin: '', session: 'PRE' },
    { hasPasscode: true, spin: 1, currencyCode: 'GBP', statusCode: 404, pin: '', session: 'PRE' },
  ],
  [
    'the name of an error and a typed code',
    [{ code: 'InvalidTaxException' }, { code: '123456' }],
    [{ code: 'InvalidTaxException' }, { code: '****' }],
  ],
  [
    'maps',
    new Map([
      ['token', 'x'],
      ['id', '1'],
    ]),
    new Map([
      ['token', '****'],
      ['id', '1'],
    ]),
  ],
  ['JSON in a field', { body: '{"email":"a@b.c","newPassword":"x"}' }, { body: '{"email":"a@b.c","newPassword":"****"}' }],
  [
    'addresses, forms and messages',
    ['https://a.b/c?token=x&id=1#code=9a', 'username=a&password=b', 'GET /a?otp=1 failed'],
    ['https://a.b/c?token=****&id=1#code=****', 'username=a&password=****', 'GET /a?otp=**** failed'],
  ],
  ['pictures', 'data:image/png;base64,AAAA', 'data:image/png;base64,****'],
])('masks %s', (_, value, expected) => {
  const before = structuredClone(value);
  expect(maskSecrets(value)).toEqual(expected);
  expect(value).toEqual(before);
});

test('cycles and errors keep their shape', () => {
  const error = Object.assign(new TypeError('GET /a?token=x'), { request: { pin: '1' } as Record<string, unknown> });
  error.request.error = error;
  const masked = maskSecrets(error);
  expect(masked).toBeInstanceOf(TypeError);
  expect(masked.message).toBe('GET /a?token=****');
  expect(masked.request).toEqual({ pin: '****', error: masked });
});
