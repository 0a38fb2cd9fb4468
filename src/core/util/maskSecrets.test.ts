/*
 * Checks what masking hides, what it leaves readable and that it gives a result even for values
 * that resist being read. The table sends plain values, texts and collections through maskSecrets,
 * pairing near misses with real secrets, since a mask that hides too much makes a log useless. The
 * tests after it cover what a table row shows badly: cycles, errors, throwing getters, extreme
 * depth and the engine's own objects. Expected copies are compared by content, so a change to a
 * name pattern shows up as a differing field.
 */
import { maskSecrets } from './maskSecrets';

// Each row holds a title, the input and the expected copy. Some rows sit right at a limit. GB33 is
// followed by 18 more characters and is masked as an account number, while GB0002374006 has 8
// after its first four, fewer than the 11 needed. The digits of 4111111111111111 add up to 30 in
// the checksum and are masked; ending in 2 they give 31 and stay. In the broken JSON within JSON,
// the quote after "a" has three backslashes and belongs to the password, and the one after "b" has
// one and ends it.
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
    {
      cardPin: 1234,
      cvv: 123,
      sortCode: '1',
      taxId: 'AB1',
      spouseDetails: { firstName: 'Eva' },
      externalBrokerClientId: 'C1',
      accountSession: 'x',
      drivingLicenceNumber: '1',
      rsaPrivateKey: 'x',
    },
    {
      cardPin: '****',
      cvv: '****',
      sortCode: '****',
      taxId: '****',
      spouseDetails: '****',
      externalBrokerClientId: '****',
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
  [
    'codes and ids of a log-in, and a list of fields',
    [
      { mfaCode: '1', otpCode: 1, twoFactorCode: 2, sessionId: 'S' },
      [
        { key: 'password', value: 'x' },
        { name: 'city', value: 'Bath' },
      ],
    ],
    [
      { mfaCode: '****', otpCode: '****', twoFactorCode: '****', sessionId: '****' },
      [
        { key: 'password', value: '****' },
        { name: 'city', value: 'Bath' },
      ],
    ],
  ],
  [
    'JSON that broke off',
    [
      '{"accountSession":"S","sessionValiditySeconds":60,"loginToken":"T","customer":{"email":"a@b.c',
      '{"id":5,"loginToken":"T\\"T',
      '{"id":5,"pin":1234,"name":"Ada","loginTokens":{"live":"T"',
      '{"body":"{\\"password\\":\\"a\\\\\\"b\\",\\"id\\":5}","id',
      '[{"name":"password","value":"x"},{"name":"city","value":"Bath"}',
    ],
    [
      '{"accountSession":"****","sessionValiditySeconds":60,"loginToken":"****","customer":{"email":"a@b.c',
      '{"id":5,"loginToken":"****',
      '{"id":5,"pin":****,"name":"Ada","loginTokens":****',
      '{"body":"{\\"password\\":\\"****\\",\\"id\\":5}","id',
      '[{"name":"password","value":"****"},{"name":"city","value":"Bath"}',
    ],
  ],
  [
    'sentences',
    [
      'Answered {"id":5,"loginToken":"T","pin":""} after 5 s',
      'GET /a\nAuthorization: Bearer a.b\nAccept: text/plain',
      'Sent as Bearer a.b twice',
      "Wrong password: it's me, really",
      "{ card_pin: '12', 'sort code': '1' }",
    ],
    [
      'Answered {"id":5,"loginToken":"****","pin":""} after 5 s',
      'GET /a\nAuthorization: ****\nAccept: text/plain',
      'Sent as Bearer **** twice',
      'Wrong password: ****',
      "{ card_pin: '****', 'sort code': '****' }",
    ],
  ],
  [
    'what a payment is made with, and not its name',
    { paymentMethod: { encryptedCard: 'x' }, details: { cres: 'x' }, paymentData: 'x', clientKey: 'x', text: 'details={"cres":"x' },
    { paymentMethod: '****', details: '****', paymentData: '****', clientKey: '****', text: 'details=****' },
  ],
  ['a method by its name', { paymentMethod: 'VISA' }, { paymentMethod: 'VISA' }],
  [
    'account numbers, but not those of instruments',
    { name: 'GB33BUKB20201555555555', note: 'To GB33 BUKB 2020 1555 5555 55, for GB0002374006 BUY' },
    { name: '****', note: 'To ****, for GB0002374006 BUY' },
  ],
  [
    'card numbers, wherever they are',
    { note: 'Paid with 4111 1111 1111 1111, then 3782-822463-10005.', n: 4111111111111111 },
    { note: 'Paid with ****, then ****.', n: '****' },
  ],
  [
    'no other number, path or place in the code',
    [1700000000000, 3.3000000000000003, '4111111111111112', '0.4111111111111111', 'POST /login/token: 500', 'at f (loginToken.ts:12:34)'],
    [1700000000000, 3.3000000000000003, '4111111111111112', '0.4111111111111111', 'POST /login/token: 500', 'at f (loginToken.ts:12:34)'],
  ],
  ["the id of an install, which has a card's number by chance", '1672740328499-4111111111111111', '1672740328499-4111111111111111'],
  ['pictures', 'data:image/png;base64,AAAA', 'data:image/png;base64,****'],
])('masks %s', (_, value, expected) => {
  // Taken before the call, since masking must work on a copy: the app goes on using the value that
  // it logs.
  const before = structuredClone(value);
  expect(maskSecrets(value)).toEqual(expected);
  expect(value).toEqual(before);
});

test('cycles and errors keep their shape', () => {
  // Object.assign adds the request as an ordinary field, as HTTP clients do, next to the message,
  // which Object.keys doesn't list.
  const error = Object.assign(new TypeError('GET /a?token=x'), { request: { pin: '1' } as Record<string, unknown> });
  // Closes the circle. Without the map of copies, masking would go from error to request and back
  // until the stack ran out.
  error.request.error = error;
  const masked = maskSecrets(error);
  // The copy is created with the original's prototype, so instanceof checks further on still work.
  expect(masked).toBeInstanceOf(TypeError);
  expect(masked.message).toBe('GET /a?token=****');
  // The inner reference leads to the masked copy, not to the original, which would bring the token
  // back in. That works because a copy is entered in the map before its fields are read.
  expect(masked.request).toEqual({ pin: '****', error: masked });
});

test('whatever is handed in, something can be reported', () => {
  const hostile = {
    get broken() {
      throw new Error('No');
    },
    proxy: Proxy.revocable({}, {}).proxy,
    revoked: (({ proxy, revoke }) => (revoke(), proxy))(Proxy.revocable({}, {})),
    id: 5,
  };
  // A failure costs one field and not the whole report: the getter throws when read, and the
  // revoked proxy when Array.isArray inspects it. The live proxy has no keys and its text needs no
  // masking, so it comes back as it is.
  expect(maskSecrets(hostile)).toEqual({ broken: '****', proxy: {}, revoked: '****', id: 5 });

  let deep = {};
  // Built in a loop, as the depth is meant to exhaust the stack of the recursive masking, not that
  // of the test.
  for (let depth = 0; depth < 50_000; depth++) deep = { deep };
  // The overflow is caught at a level far down, which becomes "****", while the levels above it
  // survive. How far down depends on the engine, so just the top is checked.
  expect(maskSecrets(deep)).toHaveProperty('deep.deep');

  // Name and message are getters on this prototype, so the copy is based on Error.prototype and
  // gets both as fields of its own, from which String builds its text.
  const exception = maskSecrets(new DOMException('Failed at ?token=x', 'QuotaExceededError'));
  expect([String(exception), exception instanceof Error]).toEqual(['QuotaExceededError: Failed at ?token=****', true]);
  // An address has no keys to copy, so its masked text takes its place.
  expect(String(maskSecrets(new URL('https://a.b/?token=x')))).toBe('https://a.b/?token=****');
  // The cause isn't enumerable either, and is found because maskError asks for it by name.
  expect(maskSecrets(new Error('a', { cause: { pin: '1' } })).cause).toEqual({ pin: '****' });
});
