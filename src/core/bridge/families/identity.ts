/** Who the customer is to the phone: biometrics, the identity platform and what it signs. */
import { member, promptly, r47, tell } from '../operation';

export const identity = {
  /** "Y": the customer signs transactions on the identity platform. */
  identityServiceGetTransmitSigningRule: promptly(
    member('nativePlugin.identityServiceGetTransmitSigningRule'),
  ),
  identityServiceTransmitSigning: member('nativePlugin.identityServiceTransmitSigning'),
  /** Signing on by password, beside biometrics. */
  identityServiceEnableUserId: member('nativePlugin.identityServiceEnableUserId'),
  identityServiceDisableUserId: member('nativePlugin.identityServiceDisableUserId'),
  /** Whether to show the customer the state of signing on without a password. */
  identityServiceIsTransmitPNSShowPLD: promptly(member('nativePlugin.identityServiceIsTransmitPNSShowPLD')),

  isDeviceSupportedForTouchID: promptly(r47('r47IsDeviceSupportTouchID')),
  /** Whether the phone holds a token, and it is this user's. */
  isTouchIDUser: promptly(r47('r47RetrieveTouchIDUser')),
  /** Asks for the finger and answers with the stored token. The prompt sends the analytics values itself. */
  r47EnableTouchID: r47('r47EnableTouchID'),
  r47StoreTouchID: r47('r47StoreTouchID'),
  deleteTouchID: promptly(r47('r47DeleteTouchID')),
  /** With this token, the phone shows a customer's balances without a sign-on. */
  deleteTdtoken: tell('deleteTdtoken'),

  evaluateFaceID: r47('evaluateFaceID'),
  /** No token: the face is not registered on this phone. */
  retrieveFaceIDData: promptly(r47('retrieveFaceIDData')),
};
