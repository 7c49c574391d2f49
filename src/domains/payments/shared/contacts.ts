/** The people whose numbers the phone has. */
import * as v from 'valibot';

const text = v.fallback(v.string(), '');
const ways = v.object({ phoneNo: text, emailAddress: text, fpsNo: text, countryCode: text });
const contacts = v.fallback(
  v.array(
    v.object({
      name: text,
      number: text,
      email: text,
      /** By what the Faster Payment System knows them. */
      fpsTransferDTO: v.fallback(ways, { phoneNo: '', emailAddress: '', fpsNo: '', countryCode: '' }),
    }),
  ),
  [],
);

export type PhoneContact = v.InferOutput<typeof contacts>[number];

/** Whoever doesn't let the app see them has none. */
export const phoneContactsIn = (answer: unknown): readonly PhoneContact[] => v.parse(contacts, answer);
