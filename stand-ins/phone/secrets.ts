/** What the phone encrypts of its own accord. The bank can open it. */
import { textToBase64 } from '#base/crypto/base64';
import { settings } from '#base/settings';
import { antiForgeryHeader, antiForgeryToken } from '#base/wire';
import type { DecryptedValues, SecretKind } from '#bridge/families/encryption';
import { encryption } from './answers/encryption';

export async function encryptSecret(secret: string, kind: SecretKind): Promise<string> {
  const encrypted = await encryption['RSAPluginOld.getDoubleEncryption'](kind, textToBase64(secret));
  return typeof encrypted === 'string' ? encrypted : encrypted.encrytedvalue;
}

/** Starts the end-to-end encryption, and gives what the bank sent with its part of the exchange. */
export async function exchangeKeys(): Promise<DecryptedValues | string> {
  const { ivNumber, input } = await encryption['RSAPlugin.getRSAEncryption'](true);
  const response = await fetch(`/${settings.contextRoot}/REST/kettro/presignon/init.jws`, {
    method: 'POST',
    headers: { [antiForgeryHeader]: antiForgeryToken() },
    body: new URLSearchParams({ encryptedAESKey: `${ivNumber},c${input}` }),
  });
  const sealed = (await response.json()) as Readonly<Record<string, string | undefined>>;
  return encryption['RSAPlugin.decryptAes']({
    srv_ran: sealed['serverRandomNo'] ?? '',
    srv_exptime: sealed['serverRandomExpiryTime'] ?? '',
    isE2EApplicable: sealed['isE2EEapplicable'] ?? '',
    screenwise_eli: sealed['screenwiseEligibilty'] ?? '',
    whitelist: sealed['whiteListUrls'] ?? '',
  });
}
