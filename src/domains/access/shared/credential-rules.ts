import * as v from 'valibot';

const bounds = v.object({ minlength: v.number(), maxlength: v.number() });

/** What user ids and passwords look like in the market. Without a rule the bank alone judges. */
const rules = v.fallback(v.object({ loginUserID: bounds, loginPassword: bounds }), {
  loginUserID: { minlength: 1, maxlength: Infinity },
  loginPassword: { minlength: 1, maxlength: Infinity },
});

type Bounds = v.InferOutput<typeof bounds>;

export const credentialRulesIn = (document: unknown) => v.parse(rules, document);

export const passes = (text: string, { minlength, maxlength }: Bounds): boolean =>
  text.length >= minlength && text.length <= maxlength && !text.includes(' ');
