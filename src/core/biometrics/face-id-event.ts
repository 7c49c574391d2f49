/**
 * What the phone says when a face or a finger was added or removed since the enrolment: it no longer vouches for
 * the customer.
 */
export const biometricsChanged = '-26275';

export const BiometricAction = {
  DEREGISTER: 0,
  REGISTER: 1,
  /** The phone has looked at the customer: now it is the bank's turn. */
  ENROLLMENT_STARTED: 2,
  PASSWORD_REGISTER: 3,
  PASSWORD_DE_REGISTER: 4,
} as const;

export type BiometricAction = (typeof BiometricAction)[keyof typeof BiometricAction];

export interface FaceIdEvent {
  readonly action: BiometricAction;
  readonly status: 'success' | 'error';
  /** Comes with an error. */
  readonly errorMsg?: string;
}
