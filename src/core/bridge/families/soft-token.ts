/** The soft token in the phone. Its set-up takes these calls in this order, with the bank's answers between. */
import { promptly, r47 } from '../operation';

export const softToken = {
  r47CallInitializeProtocalNativeCall: promptly(r47('r47CallInitializeProtocalNativeCall')),
  r47CallSessionKeyVascoCall: promptly(r47('r47CallSessionKeyVascoCall')),
  r47CallParseSecureforActivation2: promptly(r47('r47CallParseSecureforActivation2')),
  r47SetVascoSuccessFlag: promptly(r47('r47SetVascoSuccessFlag')),

  callR47VascoGenerateOtp: promptly(r47('callR47VascoGenerateOtp')),
  callR47VascoGenerateOtpForTransactionSignOn: promptly(r47('callR47VascoGenerateOtpForTransactionSignOn')),
  /** Whose token the phone holds, if any. */
  r47GetVascoDetails: promptly(r47('r47GetVascoDetails')),
  r47RemoveVascoDetails: promptly(r47('r47RemoveVascoDetails')),

  /** "strong" is the only answer that accepts the code. */
  checkWeakPassword: promptly(r47('r47CheckWeakPassword')),
  /** Sets the token's clock. */
  performAutoResync: promptly(r47('r47CallResyncDigipass')),
};
