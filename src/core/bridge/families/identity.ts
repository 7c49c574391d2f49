/** Who the customer is to the phone: biometrics, the identity platform and what it signs. */
import type { FaceIdAnswer, IdentityAnswer, SigningRequest } from '#bridge/families/identity';
import { member, r47 } from '../operation';

export const identity = {
  /** "Y": the customer signs transactions on the identity platform. */
  identityServiceGetTransmitSigningRule: member<string>('nativePlugin.identityServiceGetTransmitSigningRule'),
  identityServiceTransmitSigning: member<IdentityAnswer, [request: SigningRequest]>(
    'nativePlugin.identityServiceTransmitSigning',
  ),
  /** Signing on by password, beside biometrics. */
  identityServiceEnableUserId: member<IdentityAnswer>('nativePlugin.identityServiceEnableUserId'),
  identityServiceDisableUserId: member<IdentityAnswer>('nativePlugin.identityServiceDisableUserId'),
  /** Whether to show the customer the state of signing on without a password. */
  identityServiceIsTransmitPNSShowPLD: member<IdentityAnswer<boolean>>(
    'nativePlugin.identityServiceIsTransmitPNSShowPLD',
  ),

  isDeviceSupportedForTouchID: r47<boolean>('r47IsDeviceSupportTouchID'),
  /** Asks for the finger and answers with the stored token. The prompt sends the analytics values itself. */
  r47EnableTouchID: r47<string, [texts: object, analytics: object]>('r47EnableTouchID'),
  r47StoreTouchID: r47<unknown, [userId: string, token: string]>('r47StoreTouchID'),
  deleteTouchID: r47('r47DeleteTouchID'),

  evaluateFaceID: r47<
    FaceIdAnswer,
    [prompt: string, request: { readonly action: 'faceidauthcall' }, flag: 'true' | 'false']
  >('evaluateFaceID'),
  /** No token: the face is not registered on this phone. */
  retrieveFaceIDData: r47<{ readonly faceIDToken?: string }, [userId: string]>('retrieveFaceIDData'),
};
