/** Signatures of the phone's identity service, for payments and for the desktop site. */
import { perSession } from '#base/session';
import { bridge } from '#bridge/bridge';
import type { IdentityAnswer, SigningRequest } from '#bridge/families/identity';
import { KT } from '#legacy/record/record';
import { commonLogger } from '#legacy/runtime/log/log';

declare module '#legacy/record/added-later' {
  interface AddedLater {
    digipassRwd: typeof digipassRwd;
  }
  interface DigiPass {
    /** A page of the desktop site waits for a signature. */
    isRwdOnTransmit: boolean;
  }
}

interface SignatureForPage {
  readonly isSuccess: boolean;
  /** The signature. */
  readonly responseCode: string;
  readonly errorCode: string;
}

declare global {
  interface Window {
    /** The page of the desktop site in this web view. */
    submitKTTSTransmitJWTToken?(answer: SignatureForPage): void;
  }
}

type Waiting<Answer> = (answer: Answer) => void;
const waits = perSession((): { forRule?: Waiting<boolean>; forSignature?: Waiting<IdentityAnswer> } => ({}));

export const digipassRwd = {
  /** Whether the customer signs transactions with the identity service. */
  checkRWDTransmitTSEnabled(answer: (isEnabled: boolean) => void): void {
    waits().forRule = answer;
    const ask = bridge.nativePlugin?.identityServiceKTGetTransmitSigningRule;
    orElse(ask, () => transferTransmitEnabledFlag(false));
  },

  /** The answer's `message` is "success" when the customer has signed. */
  ktC3TransmitTxnSigning(request: SigningRequest, answer: (signature: IdentityAnswer) => void): void {
    waits().forSignature = answer;
    const sign = bridge.nativePlugin?.identityServiceKTC3TransmitSigning;
    orElse(sign && (() => sign(request)), () => proceedKTC3TransmitSigning({ message: 'failure' }));
  },
};

/** Whoever waits gets an answer, also where there is no phone that can be asked. */
function orElse(ask: (() => void) | undefined, giveUp: () => void): void {
  try {
    if (ask) ask();
    else giveUp();
  } catch (error) {
    commonLogger(error);
    giveUp();
  }
}

function transferTransmitEnabledFlag(isEnabled: boolean): void {
  const answer = waits().forRule;
  waits().forRule = undefined;
  answer?.(isEnabled);
}

function proceedKTC3TransmitSigning(signature: IdentityAnswer): void {
  const answer = waits().forSignature;
  waits().forSignature = undefined;
  answer?.(signature);
}

/** Hands a signature, or the code of what went wrong, to the page of the desktop site that waits for it. */
function transferTransmitTSJWTToken(token: string | null, errorCode: string | null): void {
  if (!KT.DigiPass.isRwdOnTransmit) return;
  KT.DigiPass.isRwdOnTransmit = false;
  if (!token && !errorCode) return;
  try {
    window.submitKTTSTransmitJWTToken?.({
      isSuccess: Boolean(token),
      responseCode: token ?? '',
      errorCode: token ? '' : (errorCode ?? ''),
    });
  } catch (error) {
    commonLogger(
      `Error in calling kesl function returning Transmit Transaction signingJWT Token for RWD func ${String(error)}`,
    );
  }
}

/** The phone answers to these names. */
export const receivers = {
  transferTransmitEnabledFlag,
  proceedKTC3TransmitSigning,
  transferTransmitTSJWTToken,
};
