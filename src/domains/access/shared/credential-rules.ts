// No interface: texts are filled in with it.
type Bounds = Readonly<Record<'minlength' | 'maxlength', number>>;

interface CredentialRules {
  readonly loginUserID: Bounds;
  readonly loginPassword: Bounds;
}

declare module '#core/stores/global-config' {
  interface LumoraRules {
    /** How long user ids and passwords are. */
    readonly loginCredentialRules?: CredentialRules;
  }
}

const anyLength = { minlength: 1, maxlength: Infinity };

/** Where the market has no rules, the bank alone judges. */
export const noCredentialRules: CredentialRules = { loginUserID: anyLength, loginPassword: anyLength };

/** The sign-on page of the legacy pages takes no longer ones. */
const longestNewUserId = 15;

/** How long a user id may be that a customer chooses. */
export const forNewUserId = ({ loginUserID: { minlength, maxlength } }: CredentialRules): Bounds => ({
  minlength,
  maxlength: Math.min(maxlength, longestNewUserId),
});

/** How long a password may be that he chooses: the sign-on has to take it, too. */
export const forNewPassword = ({ loginPassword: { minlength, maxlength } }: CredentialRules): Bounds => ({
  minlength: Math.max(minlength, 8),
  maxlength: Math.min(maxlength, 20),
});

export const passes = (text: string, { minlength, maxlength }: Bounds): boolean =>
  text.length >= minlength && text.length <= maxlength && !text.includes(' ');
