// @vitest-environment node
import { constants, createPublicKey, publicEncrypt, randomBytes } from 'node:crypto';
import { once } from 'node:events';
import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { get } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import forge from 'node-forge';
import { afterAll, beforeAll, describe, expect, it, vi } from 'vitest';
import { openText, sealForm } from '#base/crypto/form-data';
import { settings } from '#base/settings';
import { antiForgeryHeader } from '#base/wire';
import type { PublicKey } from '../keys';
import { type Bank, startBank } from './bank';
import { cardPrint } from './books/card-print';
import { codeByMessage } from './code-by-message';
import { customer } from './customer';

/**
 * The step in which a customer answers the question about his other session. The encryption tests
 * send their forms here too.
 */
const signOnStep = 'QVJ/signon/authenticate.action?screenName=ktro_signonauthenticate';

/**
 * One bank serves all tests here, so what a test changes in a customer, such as a password or a
 * chosen id, is still changed in the tests after it. That is why tests that do so have customers
 * of their own.
 */
let bank: Bank;
let folder: string;

// The file outside the site has to exist: without it, a 404 for a path that leaves the folder
// would prove nothing. The page has the two placeholders that the bank fills in, and openApp reads
// the token from between the quotes.
beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'bank-'));
  const pages = join(folder, 'site/QVRWEB');
  await mkdir(pages, { recursive: true });
  await writeFile(join(folder, 'outside.txt'), 'not for the web');
  await writeFile(join(pages, 'ktcoreindex.html'), '<script nonce="{{nonce}}">"{{csrfToken}}"</script>');
  // Port 0 lets the system pick a free port, so tests have to build their URLs from bank.address.
  bank = await startBank({ port: 0, siteFolder: join(folder, 'site') });
});

afterAll(async () => {
  await bank.close();
  await rm(folder, { recursive: true });
});

/** A browser that has opened the app. */
async function openApp() {
  // The bank redirects to its entry page and fetch follows. As fetch in Node keeps no cookies, the
  // session's cookie is carried by hand, which makes each call of openApp a visitor of its own.
  const page = await fetch(bank.address);
  const html = await page.text();
  // Of the cookie only the name and value go back, not attributes such as HttpOnly. If the page
  // has no token of eight capitals or digits, the header is empty, and the bank refuses changing
  // calls.
  const headers = {
    cookie: page.headers.get('set-cookie')?.split(';')[0] ?? '',
    [antiForgeryHeader]: /"([A-Z\d]{8})"/.exec(html)?.[1] ?? '',
  };
  // Changed headers come last and so replace the visitor's own, which lets a test send a wrong
  // token.
  const post = async (path: string, body: BodyInit, changed: Record<string, string> = {}) => {
    const reply = await fetch(bank.address + path, {
      method: 'POST',
      headers: { ...headers, ...changed },
      body,
    });
    // The status is put beside the fields of the body, so one toMatchObject can check both. A
    // reply that is not JSON makes the call reject.
    return { httpStatus: reply.status, ...(await reply.json()) };
  };
  // URLSearchParams makes fetch declare the body as a form, which the legacy paths take. Services
  // get JSON text instead.
  const form = (path: string, fields: Record<string, string>) =>
    post(`RUJQW/${path}`, new URLSearchParams(fields));
  return {
    page,
    html,
    headers,
    post,
    form,
    service: (name: string, body: object = {}) => post(`r47/api/${name}`, JSON.stringify(body)),
    keepAlive: () => post('r47/api/session/keepAlive', '{}'),
    signOn: async (userId: string, password: string) =>
      form('REST/kettro/signon/authenticate.jws', { username: userId, password: await wrap(password) }),
  };
}

/** What a device does with a secret or a session key: the id of the key, the kind, the encrypted bytes. */
async function wrap(secret: string | Buffer, before = 'key-1,b'): Promise<string> {
  // Asked for anew with each secret, so the helper needs nothing but a running bank.
  const { modulus, exponent } = (await (
    await fetch(`${bank.address}stand-in/public-key`)
  ).json()) as PublicKey;
  // The bank gives modulus and exponent in hex, while a JWK wants them in base64url.
  const base64url = (hex: string) => Buffer.from(hex, 'hex').toString('base64url');
  const key = createPublicKey({
    key: { kty: 'RSA', n: base64url(modulus), e: base64url(exponent) },
    format: 'jwk',
  });
  const sealed = publicEncrypt(
    { key, padding: constants.RSA_PKCS1_OAEP_PADDING, oaepHash: 'sha256' },
    Buffer.from(secret),
  );
  // What stands before the encrypted bytes is sent in clear. The key exchange replaces the usual
  // start with its own initialization vector and the kind "c".
  return before + sealed.toString('base64');
}

/** What a page does with a secret where no phone encrypts. */
async function wrapInPage(secret: string): Promise<string> {
  const { modulus, exponent } = (await (
    await fetch(`${bank.address}stand-in/public-key`)
  ).json()) as PublicKey;
  // This way differs from wrap in two points: the padding is PKCS #1 v1.5 instead of OAEP, and the
  // bytes are written in hex instead of base64. The start is the same, so the bank has to tell the
  // two apart by what follows.
  const number = (hex: string) => new forge.jsbn.BigInteger(hex, 16);
  const key = forge.pki.rsa.setPublicKey(number(modulus), number(exponent));
  return `key-1,b${forge.util.bytesToHex(key.encrypt(secret, 'RSAES-PKCS1-V1_5'))}`;
}

describe('the site', () => {
  it('opens at the legacy entry page, whose own script blocks alone may run', async () => {
    const { page, html } = await openApp();
    expect(page.url).toBe(`${bank.address}QVRWEB/ktcoreindex?locale=en&ruleVer=V2`);
    // The pattern allows no brace, so a placeholder that was never filled in gives no nonce, and
    // the comparison with the policy fails.
    const nonce = /nonce="([^"{]+)"/.exec(html)?.[1];
    const policy = page.headers.get('content-security-policy');
    expect(policy).toContain(`script-src 'self' 'nonce-${nonce}';`);
    expect(policy).not.toContain('unsafe-eval');
    expect(page.headers.get('set-cookie')).toMatch(/HttpOnly; SameSite/);
    // A second visit must get another nonce; one that stayed the same could be known beforehand.
    expect((await openApp()).html).not.toContain(nonce);
  });

  // The ways out differ in what is encoded: nothing, the slash, or the dots too. The last one
  // starts from the path of the contents instead of the pages.
  it.each([
    '/../outside.txt',
    '/..%2foutside.txt',
    '/QVRWEB/%2e%2e%2f..%2foutside.txt',
    '/r47/contents/v1/..%2f..%2f..%2foutside.txt',
  ])('serves nothing outside its folder: %s', async (path) => {
    // `fetch` would tidy the path up.
    const { port } = new URL(bank.address);
    const [reply] = await once(get({ port, path }), 'response');
    // Nobody reads the body, and without this the connection would stay busy with it.
    reply.resume();
    expect(reply.statusCode).toBe(404);
  });
});

describe('a session', () => {
  it('takes changing calls only with its own token', async () => {
    const app = await openApp();
    // A second visitor gives a token that is real but belongs to another session. With the empty
    // one this shows that the bank compares tokens and does not merely look for one.
    const { headers } = await openApp();
    for (const token of ['', headers[antiForgeryHeader]])
      expect(await app.post('r47/api/session/keepAlive', '', { [antiForgeryHeader]: token })).toMatchObject({
        httpStatus: 403,
        rs: { success: false },
      });
  });

  it('lets customers in until they sign off or stay away too long', async () => {
    const app = await openApp();
    expect(await app.keepAlive()).toMatchObject({ httpStatus: 401, rs: { success: false } });
    await app.signOn(customer.userId, customer.password);
    expect(await app.keepAlive()).toMatchObject({ httpStatus: 200, rs: { success: true } });
    await app.form('QVJ/signon/signoff.action?screenName=ktro_signoff', {});
    expect(await app.keepAlive()).toMatchObject({ httpStatus: 401 });

    await app.signOn(customer.userId, customer.password);
    const now = Date.now();
    // Moves the clock instead of waiting. The time was read after signing on, so the absence is at
    // least one millisecond longer than allowed.
    vi.spyOn(Date, 'now').mockReturnValue(now + settings.services.sessionTimeout + 1);
    expect(await app.keepAlive()).toMatchObject({ httpStatus: 401 });
  });
});

describe('signing on', () => {
  it('takes a password that the page encrypted by itself', async () => {
    const fields = { username: customer.userId, password: await wrapInPage(customer.password) };
    const { form } = await openApp();
    expect(await form('REST/kettro/signon/authenticate.jws', fields)).toMatchObject({ errorCode: '0000' });
  });

  it('refuses a wrong password, and after three of them the right one too', async () => {
    const app = await openApp();
    const told = [];
    for (const password of ['wrong-1', 'wrong-2', 'wrong-3', customer.password])
      told.push((await app.signOn(customer.userId, password)).errorMsg);
    // The third wrong password is already told of the block, and the right one after it hears the
    // same.
    const [wrong, blocked] = ['not recognized', 'is blocked'].map((words) => expect.stringContaining(words));
    expect(told).toEqual([wrong, wrong, blocked, blocked]);
    // A new visitor gets in with the same customer at once: the tries are counted for the visit,
    // not for the user id.
    expect(await (await openApp()).signOn(customer.userId, customer.password)).toMatchObject({
      status: 'success',
      errorCode: '0000',
      accountClusters: ['1', '2', '3', '4'].map((catagoryCode) => ({ catagoryCode })),
    });
  });

  it('tells visitors who guess a security code nothing after the third time', async () => {
    const { form } = await openApp();
    const holder = bank.customer(customer.userId);
    const cardNo = await wrap(holder.books.accounts('card')[0]?.number ?? '');
    const codes = [];
    // The fourth code is the right one. It gets the same 1883 as the third, so the answer does not
    // give away that the guess was correct.
    for (const cvv of ['900', '901', '902', cardPrint.cvv]) {
      const fields = { cardNo, cvvNo: await wrap(cvv), dateOfBirth: holder.bornOn };
      codes.push((await form('REST/kettro/recovery/verifyCard.jws', fields)).errorCode);
      // Leaving halfway gives him no further tries.
      await form('QVJ/signon/signoff.action?screenName=ktro_signoff', {});
    }
    expect(codes).toEqual([undefined, undefined, '1883', '1883']);
  });

  it('signs a customer off everywhere who sets a new password by his card', async () => {
    // Two visitors: one stays signed on while the other goes through the recovery.
    const [elsewhere, here] = [await openApp(), await openApp()];
    const holder = bank.customer('demo-overpaid');
    await elsewhere.signOn('demo-overpaid', customer.password);
    let _flowExecutionKey: string | undefined;
    // Each reply brings the key for the next step, so the steps have to run one after the other.
    // In the first call the key is undefined, and JSON leaves it out.
    const step = async (name: string, fields: object = {}) => {
      const { body } = await here.service(name, { ...fields, _flowExecutionKey });
      // The parentheses are needed: a statement that starts with a brace would be read as a block.
      ({ _flowExecutionKey } = body.flow);
    };
    await step('resetpwd/init');
    await step('resetpwd/processcinpin', {
      cin: holder.books.accounts('card')[0]?.number,
      pin: await wrap(cardPrint.pin),
    });
    await step('mfaSmsHst/disSmsOtp');
    await step('mfaSignOn/submit', { secureTxnCode: codeByMessage });
    // Passing the code does not yet end the other session. Only the new password does.
    expect(await elsewhere.keepAlive()).toMatchObject({ httpStatus: 200 });
    // Six of these letters take two bytes each in UTF-8, so this also shows that a password beyond
    // ASCII survives encryption and can be used to sign on.
    const password = await wrap('Гавань2026');
    await step('resetpwd/changepwdcinpinacctfromfuidpwd', { password, confirmPassword: password });
    expect(await elsewhere.keepAlive()).toMatchObject({ httpStatus: 401 });
    expect(await here.signOn('demo-overpaid', 'Гавань2026')).toMatchObject({ status: 'success' });
  });

  it('asks for new terms again when the customer takes his yes back before he gives the code', async () => {
    const { form, service } = await openApp();
    const fields = {
      username: 'demo-terms',
      password: await wrap(customer.password),
      deviceprint: 'this phone',
    };
    const signOn = (more: Record<string, string>) => form('REST/kettro/signon/authenticate.jws', more);
    // The reply itself names the fields in which it wants the key and the event back, so the next
    // form is built from fekName and eiName.
    const asked = await signOn(fields);
    const accepted = await signOn({
      [asked.fekName]: asked.fek,
      [asked.eiName]: 'authOTPPreProcessAgree',
      agree: 'Y',
    });
    // The yes has led on to the code, but is not final yet. Disagreeing with the key of this very
    // step has to undo it.
    expect(accepted).toMatchObject({ transID: 'mfaenterOTP' });
    expect(await service('signon/submitDisagreeTC', { _flowExecutionKey: accepted.fek })).toMatchObject({
      body: { flow: { screenId: 'SignOff' } },
    });
    // The same fields as the first time, with the same device print, so a remembered yes would
    // show here.
    expect(await signOn(fields)).toMatchObject({ transID: 'termsAndConditions' });
  });

  it('tells whoever has forgotten his user id the one that he has chosen', async () => {
    const { form } = await openApp();
    const holder = bank.customer('demo-credit');
    // The bank runs in this process, so the holder is the bank's own record, and the change counts
    // at once.
    holder.chosenId = 'Morgan2026';
    const page = 'QVJ/uidn/userId.action?screenName=ktro_forgotCred';
    const fields = { HPHONECred: holder.contact.phone, DOBCred: holder.bornOn, _eventId: 'success' };
    // Right answers without a key from the step before get neither the user id nor a key to go on
    // with. The same fields work below, once the flow has been begun.
    const unbegun = await form(`${page}_details`, fields);
    expect(unbegun).not.toHaveProperty('activeUserId');
    expect(unbegun).not.toHaveProperty('fek');
    const { fek } = await form(`${page}_showForgotUid`, {});
    expect(await form(`${page}_details`, { ...fields, _flowExecutionKey: fek })).toMatchObject({
      activeUserId: 'Morgan2026',
    });
  });

  it('asks about a session at another device; each answer needs a new key', async () => {
    const app = await openApp();
    const asked = await app.signOn(customer.userIdInUse, customer.password);
    expect(asked).toMatchObject({ status: 'error', errorCode: 'MULTILOGINERROR' });
    // Both names come from the reply; only the event's value is fixed. The helper below adds a key
    // to it.
    const goOn = { [asked.eiName]: 'terminatePrevSessionAndContinue' };
    const answer = (key: string) => app.form(signOnStep, { ...goOn, [asked.fekName]: key });

    // An empty key does not use up the real one, which still works in the next call.
    expect(await answer('')).toMatchObject({ status: 'error' });
    const done = await answer(asked.fek);
    expect(done).toMatchObject({ status: 'success', transID: 'accsummary' });
    expect(done.fek).not.toBe(asked.fek);
    // The first answer has spent this key. Sending it again gets status 410 instead of a second
    // sign-on.
    expect(await answer(asked.fek)).toMatchObject({ httpStatus: 410, errorCode: 'SPENT_KEY' });
  });
});

describe('a customer', () => {
  it.each(['demo-terms', 'demo-renew'])(
    'is not signed on while the bank wants more of %s',
    async (userId) => {
      const app = await openApp();
      // The password is right, yet neither account clusters nor a live session follow: terms or a
      // new password are still due.
      expect(await app.signOn(userId, customer.password)).not.toHaveProperty('accountClusters');
      expect(await app.keepAlive()).toMatchObject({ httpStatus: 401 });
    },
  );

  it('renews a password only after giving the one that has run out', async () => {
    const { form } = await openApp();
    // This key is a real one, but from the flow for a forgotten user id. It must not stand in for
    // having given the expired password.
    const { fek } = await form('QVJ/uidn/userId.action?screenName=ktro_forgotCred_showForgotUid', {});
    const newPassword = await wrap('harbour-lights-7');
    const fields = { newPassword, _eventId: 'submit', _flowExecutionKey: fek };
    expect(
      await form('QXZ/password/renew.action?screenName=ktro_password_resetPassword', fields),
    ).toMatchObject({ httpStatus: 401 });
  });

  it("gets his own profile, and nothing by another's id", async () => {
    const app = await openApp();
    await app.signOn('demo-cards', customer.password);
    // Two account ids: the first belongs to the customer who signs on below, the second to someone
    // else.
    const [own = '', foreign = ''] = (['demo-cards', 'demo'] as const).map(
      (one) => bank.customer(one).books.accounts()[0]?.id,
    );
    const summary = 'REST/kettro/accountSummary';
    expect(await app.form(`${summary}/accountSummary.jws`, {})).toMatchObject({
      activeUserId: 'demo-cards',
    });
    const read = (messageId: string) => app.form(`${summary}/messageRead.jws`, { messageId });
    expect(await read(own)).toMatchObject({ status: 'success' });
    expect(await read(foreign)).toMatchObject({
      httpStatus: 403,
      errorCode: 'NOT_YOURS',
    });
    // The foreign id is tried in three places: as a form field, inside a list in the body, and
    // here below at the end of the path. Each is a separate way in and needs its own check.
    expect(await app.service('eStatements/dates', { cards: [{ id: foreign }] })).toMatchObject({
      httpStatus: 403,
    });
    expect(await app.service(`eStatements/dates/${foreign}`)).toMatchObject({ httpStatus: 403 });
  });

  it("answers a parent of his child's account only where it is open to him", async () => {
    const app = await openApp();
    await app.signOn('demo-parent', customer.password);
    const id = bank.customer('demo-child').books.accounts()[0]?.id;
    // The account is the same in both calls. Whether the parent may see it depends on the service,
    // so one success does not open the others.
    expect(await app.service('eStatements/dates', { id })).toMatchObject({ httpStatus: 200 });
    expect(await app.service('cards/cardListing/eStatements/dates', { id })).toMatchObject({
      httpStatus: 403,
    });
  });

  it.each([
    ['demo-child', /of age/],
    ['demo-cards', /at a branch/],
  ])('opens no account in the app as %s', async (userId, why) => {
    const app = await openApp();
    await app.signOn(userId, customer.password);
    // There are two families of services for opening an account, and both have to refuse with the
    // same reason.
    for (const service of ['acqph/initAction', 'qjvaccountopening/products'])
      expect(await app.service(service)).toMatchObject({
        rs: { errorData: { errorMsg: expect.stringMatching(why) } },
      });
  });

  it('passes a step-up for one operation, one call and one visit', async () => {
    const app = await openApp();
    const enable = async () =>
      (await app.form('REST/kettro/setuppushnotification/enableNotification.jws', { deviceToken: 'here' }))
        .httpStatus;
    // Starts a step-up and answers it with the right code. The screen says which operation it is
    // for.
    async function pass(screen: string) {
      const { rs } = await app.service('interdiction/start', { group: 'authentication', screen });
      await app.service('interdiction/answer', { id: rs.rsData.challenge.id, code: '246810' });
    }
    await app.signOn(customer.userId, customer.password);
    await pass('eChatHelpSupport');
    // A step-up passed for another screen does not help here.
    expect(await enable()).toBe(403);
    await pass('PNSettings_050');
    // The array is filled in order, so the first call uses the step-up up and the second finds
    // none left.
    expect([await enable(), await enable()]).toEqual([200, 403]);
    await pass('PNSettings_050');
    // Passed once more, but then another customer signs on in the same browser. What the first one
    // passed must not carry over to him.
    await app.signOn('demo-cards', customer.password);
    expect(await enable()).toBe(403);
  });

  it('gains no guesses by beginning a step-up anew', async () => {
    // Every guess starts a challenge of its own, and each one looked at comes after a wrong guess
    // for another screen. If either cleared the count, the third refusal would be WRONG_CODE
    // again.
    const app = await openApp();
    async function guess(screen: string) {
      const { rs } = await app.service('interdiction/start', { group: 'authentication', screen });
      const reply = await app.service('interdiction/answer', { id: rs.rsData.challenge.id, code: '1' });
      return reply.rs.errorData?.code;
    }
    await app.signOn(customer.userId, customer.password);
    // Three rounds of three wrong codes: the first two rounds each end the challenge, the last one
    // locks the customer out and ends his session.
    for (const last of ['CHALLENGE_OVER', 'CHALLENGE_OVER', 'MFA_LOCKED'])
      for (const refusal of ['WRONG_CODE', 'WRONG_CODE', last]) {
        await guess('CardSettings200');
        expect(await guess('PNSettings_050')).toBe(refusal);
      }
    expect(await app.keepAlive()).toMatchObject({ httpStatus: 401 });
  });

  it('gets past the code of a legacy flow neither by skipping it nor by guessing', async () => {
    const app = await openApp();
    await app.signOn(customer.userId, customer.password);
    // Starts empty, and each reply then brings the key for the next event, refusals included.
    let key = '';
    const replies = [];
    // The empty event begins the flow. Jumping to resetUnlockCode only asks for the code again.
    // Three submits without a code bring 1018, 1018 and 1883, and after that the jump still leads
    // back to the code.
    for (const _eventId of ['', 'resetUnlockCode', 'submit', 'submit', 'submit', 'resetUnlockCode']) {
      const reply = await app.form('QXZ/zvp/forgotUnlockCode.action?screenName=ktro_common_noForm', {
        _eventId,
        _flowExecutionKey: key,
      });
      key = reply.fek;
      replies.push(reply.status === 'success' ? reply.transID : reply.errorCode);
    }
    expect(replies).toEqual(['mfaenterOTP', 'mfaenterOTP', '1018', '1018', '1883', 'mfaenterOTP']);
  });
});

// The last value says whether the session outlives the troubled call. With "lost" it does not: the
// bank has signed the customer off, and only its reply fails to arrive.
it.each([
  ['refusal', 'signon/signOff', 'REST/kettro/signon/signOff.jws', 'REFUSED', true],
  ['fault', 'signOff', 'QVJ/signon/signoff.action?screenName=ktro_signoff', 'nothing', true],
  ['unheard', 'signOff', 'QVJ/signon/signoff.action?screenName=ktro_signoff', 'nothing', true],
  ['lost', 'signOff', 'QVJ/signon/signoff.action?screenName=ktro_signoff', 'nothing', false],
] as const)('has the trouble "%s" with one call', async (trouble, name, path, heard, staysSignedOn) => {
  const app = await openApp();
  await app.signOn(customer.userId, customer.password);
  // A call that rejects counts as having heard "nothing", so a missing reply can be compared like
  // an error code.
  const signOff = () =>
    app.form(path, {}).then(
      ({ errorCode }) => errorCode,
      () => 'nothing',
    );
  bank.trouble(name, trouble);
  expect(await signOff()).toBe(heard);
  expect((await app.keepAlive()).rs.success).toBe(staysSignedOn);
  // The trouble was for one call, so the next one is answered normally, even where the session is
  // already over.
  expect(await signOff()).toBe('0000');
});

describe('the end-to-end encryption', () => {
  const iv = 'a1'.repeat(16);
  // The raw bytes are what gets wrapped for the bank, while sealing and opening take the same key
  // in hex.
  const sessionKey = randomBytes(32);
  const key = sessionKey.toString('hex');

  it('opens a form once, under the random that came with the key exchange or the last reply', async () => {
    const app = await openApp();
    // The vector goes in clear before the wrapped key. The bank encrypts the values in its reply
    // under both, which is why they open with this iv.
    const hello = await app.form('REST/kettro/presignon/init.jws', {
      signoninit: 'true',
      encryptedAESKey: await wrap(sessionKey, `${iv},c`),
    });
    expect(hello).toMatchObject({ status: 'success', appMode: '1' });
    expect(openText(hello.isE2EEapplicable, key, iv)).toBe('true');
    expect(openText(hello.serverRandomExpiryTime, key, iv)).toBe('300');

    // The server's random is sealed in with the form and is good for one form only. Each form also
    // has a vector of its own.
    const seal = (form: string, serverRandom: string, formIv: string) =>
      sealForm(form, { key, iv: formIv, clientRandom: 'c3'.repeat(16), serverRandom });
    const send = (formData: string) => app.form(signOnStep, { formData });

    const wrong = seal(
      'username=demo&password=wrong',
      openText(hello.serverRandomNo, key, iv),
      'b2'.repeat(16),
    );
    const refused = await send(wrong);
    expect(refused).toMatchObject({ status: 'error', errorMsg: expect.stringContaining('not recognized') });
    // The same text again, byte for byte: its random was spent by the first sending, so the bank
    // cannot accept it, whatever the password.
    expect(await send(wrong)).toMatchObject({ httpStatus: 400, errorCode: 'UNREADABLE_FORM' });

    // A refusal too brings the next random. It is encrypted under the vector of the form that it
    // answers, here b2, and no longer under that of the key exchange.
    const next = openText(refused.serverRandomNo, key, 'b2'.repeat(16));
    const { userId, password } = customer;
    const right = String(new URLSearchParams({ username: userId, password }));
    expect(await send(seal(right, next, 'd4'.repeat(16)))).toMatchObject({ status: 'success' });
  });

  it('refuses a bad session key, and a password in clear', async () => {
    const app = await openApp();
    // The start is well formed, but what follows is far too short for an encrypted key.
    expect(
      await app.form('REST/kettro/presignon/init.jws', { encryptedAESKey: `${iv},cAAAA` }),
    ).toMatchObject({
      status: 'error',
      transID: 'e2eHandShakeError',
    });
    const { userId, password } = customer;
    // A password in clear is refused as an unreadable secret, even though it is the right one.
    expect(await app.form(signOnStep, { username: userId, password })).toMatchObject({
      errorMsg: 'The bank cannot read this secret.',
    });
  });
});

it('answers the maintenance document bare and unknown services with their name', async () => {
  const app = await openApp();
  // toEqual allows no further fields, so this also shows that the usual rs wrapper is missing
  // here.
  expect(await app.post('r47/api/maintenance/maintenancePopup/1767225600000', '')).toEqual({
    httpStatus: 200,
    maintenance: false,
    scheduledMaintenance: false,
  });
  expect(await app.post('r47/api/no/such', '')).toMatchObject({
    httpStatus: 404,
    rs: { errorData: { code: 'NO_SUCH_CALL' } },
  });
});

// The third path asks for a language that has no content, and must give a 404 instead of falling
// back to English.
it.each([
  ['r47/rules/retail/kt/globalData_Env.json', 200],
  ['r47/contents/retail/kt/globalData_Content_en.json', 200],
  ['r47/contents/retail/kt/globalData_Content_xx.json', 404],
  ['r47/rules/v1/common.json', 200],
  ['RUJQW/WJQ/csapp/statemap.action', 200],
])('answers %s with %i', async (path, status) => {
  const reply = await fetch(bank.address + path);
  expect(reply.status).toBe(status);
  // Only a successful reply is checked for its body.
  if (reply.ok) expect(await reply.json()).toBeTypeOf('object');
});
