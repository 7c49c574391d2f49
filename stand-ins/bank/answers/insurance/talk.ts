/*
 * Lets a customer choose a time at which a specialist calls him about insurance. getTalk offers
 * the times and tells of a call already promised, and takeWish accepts one of them, notes the
 * promise and confirms it by mail. Both reckon the times afresh from today's date, so nothing is
 * kept between them.
 */
import * as v from 'valibot';
import { addDays, saturday, showDay, today, weekdayOf } from '#base/days';
import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { writeTo } from '#stand-ins/bank/books/customers';
import { maskPhone } from '#stand-ins/bank/code-by-message';
import { insuranceNames, isInsurance } from '#stand-ins/bank/insurance-products';
import { type CallTime, promiseCall, promisedCallOf } from '#stand-ins/bank/promised-calls';
import { Refusal } from '#stand-ins/bank/refusal';

/** The next three working days. */
function callTimes(): readonly CallTime[] {
  // Starts tomorrow. Seven days in a row hold five working days, so there are always three to
  // take: on a Friday they are Monday, Tuesday and Wednesday, with nine times in all.
  const days = Array.from({ length: 7 }, (_, index) => addDays(today(), index + 1));
  return days
    .filter((day) => weekdayOf(day) < saturday)
    .slice(0, 3)
    .flatMap((day) => ['9:00–12:00', '12:00–15:00', '15:00–18:00'].map((time) => ({ day, time })));
}

/**
 * Without a contentId the talk is about insurance in general. An unknown one is refused before its
 * name is looked up.
 */
function aboutIn({ body: { contentId = 'INSURANCE' } }: ServiceCall): string {
  if (!isInsurance(contentId))
    throw new Refusal('NO_PRODUCT', 'There is no such insurance.', { status: 400 });
  return insuranceNames[contentId];
}

const getTalk = (call: ServiceCall): Answer<'insuranceTalk/getTalk'> => ({
  about: aboutIn(call),
  phone: maskPhone(call.customer.contact.phone),
  callTimes: callTimes(),
  promisedCall: promisedCallOf(call.customer),
});

const form = v.object({
  day: v.string(),
  time: v.string(),
  pageName: v.picklist(['Get in touch', 'Health Declaration']),
});

function takeWish(call: ServiceCall): CallTime {
  const { customer, body } = call;
  const about = aboutIn(call);
  const { day, time, pageName } = v.parse(form, body);
  // Day and time must equal an offered pair to the letter. A page left open overnight may still
  // show a day that has since become today; it is no longer found, and he has to choose again.
  const free = callTimes().find((one) => one.day === day && one.time === time);
  if (!free) throw new Refusal('TIME_TAKEN', 'Nobody is free at this time any more. Please choose another.');
  promiseCall(customer, free);
  writeTo(customer, customer.contact.email, 'INSURANCE_CALL', { about, day: showDay(day), time, pageName });
  return free;
}

/** Specialists call customers who want to know more about insurance. */
export const insuranceTalk: Answers = {
  ways: [
    {
      group: 'Insurance',
      label: 'Speak about insurance',
      key: 'LUMORA_INSURANCETALK',
      params: { contentId: 'INSURANCE' },
      shows: 'Speak with us',
    },
  ],
  rules: {
    texts: {
      postlogin: {
        insuranceTalk: {
          Txt_Talk:
            'A specialist calls you, and answers your questions. It costs nothing, and you are not bound to anything.',
        },
      },
    },
  },
  services: { 'insuranceTalk/getTalk': getTalk, 'insuranceTalk/sendContactForm': takeWish },
};
