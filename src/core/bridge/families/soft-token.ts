/** The soft token in the phone. Its set-up takes these calls in this order, with the bank's answers between. */
import { r47 } from '../operation';

export const softToken = {
  r47CallInitializeProtocalNativeCall: r47('r47CallInitializeProtocalNativeCall'),
  r47CallSessionKeyVascoCall: r47('r47CallSessionKeyVascoCall'),
  r47CallParseSecureforActivation2: r47('r47CallParseSecureforActivation2'),
  r47SetVascoSuccessFlag: r47('r47SetVascoSuccessFlag'),

  callR47VascoGenerateOtp: r47('callR47VascoGenerateOtp'),
  callR47VascoGenerateOtpForTransactionSignOn: r47('callR47VascoGenerateOtpForTransactionSignOn'),
  /** Whose token the phone holds, if any. */
  r47GetVascoDetails: r47('r47GetVascoDetails'),
  r47RemoveVascoDetails: r47('r47RemoveVascoDetails'),

  /** "strong" is the only answer that accepts the code. */
  checkWeakPassword: r47('r47CheckWeakPassword'),
  /** Sets the token's clock. */
  performAutoResync: r47('r47CallResyncDigipass'),
};
