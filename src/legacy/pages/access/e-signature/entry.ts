/** The phone's answers about the certificate for signatures. Whoever has asked hears them on the page hub. */
import { extendRecord } from '#legacy/record/record';
import { Sandbox } from '#legacy/runtime/page/hub';

declare module '#legacy/record/added-later' {
  interface AddedLater {
    eSign: Readonly<Record<(typeof answers)[number], (answer?: unknown, error?: unknown) => void>>;
  }
}

const answers = [
  'CFCAQRScanCallback',
  'CFCAQRScancallback',
  'initializeCFCACallback',
  'CFCAEnrollmentScrnCallback',
  'CFCAAuthSRNCallback',
  'CFCADownloadCertCallback',
  'CFCATxnSigningCallback',
  'CFCAChangePwdCall',
  'CFCADisableCallBack',
  'disableSignedMsgCallback',
  'reDownloadCertCallback',
] as const;

const publish = (name: string) => (answer?: unknown, error?: unknown) =>
  void new Sandbox().publish(name, { answer, error });

extendRecord({ eSign: Object.fromEntries(answers.map((name) => [name, publish(name)])) });
