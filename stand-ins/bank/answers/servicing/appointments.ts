/*
 * Books, lists and cancels meetings of customers with their relationship managers. All meetings
 * are in one diary, a map by appointment id that is remembered for the list of customers. `freeOn`
 * alone decides which hours can be had: the details use it to disable days, the time slots to list
 * hours, and booking to check the chosen hour once more before it writes. Times are texts by the
 * clock of the branch, so that comparing them as text compares them in time.
 */
import * as v from 'valibot';
import { addDays, type Day, dayNumberOf, saturday, weekdayOf } from '#base/days';
import type { Answer, EntryOf } from '#bank/calls';
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
import { type Customer, writeTo } from '#stand-ins/bank/books/customers';
import { cityOf, mainBranch } from '#stand-ins/bank/books/places';
import { managerOf } from '#stand-ins/bank/books/relationship-managers';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** At which meetings begin, by the clock of the branch. */
const hours = ['09:15', '10:30', '11:45', '14:00', '15:15', '16:30'];
const daysAhead = 30;

const topics = ['Investments', 'Savings and deposits', 'Borrowing', 'Planning for later', 'Something else'];

type Appointment = EntryOf<Answer<'rmAppointment/appointments'>['appointments']>;

/**
 * Says whose meeting it is. Listing and cancelling go by it, and it has to be taken off before an
 * entry is sent out.
 */
interface Entry extends Appointment {
  readonly customer: Customer;
}

/** All customers see the same hours of a manager. */
const diaries = remember((_: readonly Customer[]) => new Map<string, Entry>());

/** The bank knows who looks after whom, whatever the request says. */
function managerFor({ customer, body }: ServiceCall) {
  const manager = managerOf(customer);
  // A request that names nobody gets the customer's own manager. If it names some, his own must be
  // among them; a name can never lead to somebody else's manager.
  const named = v.parse(v.optional(v.array(v.string()), []), body['rmSoeId']);
  return manager && (named.length === 0 || named.includes(manager.id)) ? manager : undefined;
}

/**
 * For the steps that make no sense without a manager. The details do without it and answer with an
 * empty object.
 */
function requireManager(call: ServiceCall) {
  const manager = managerFor(call);
  if (!manager) throw new Refusal('NO_MANAGER', 'This relationship manager does not look after you.');
  return manager;
}

/** "2026-12-28T09:15", there. */
const nowAt = (ahead: number) => new Date(Date.now() + ahead * 3_600_000).toISOString().slice(0, 16);

/** Meetings take an hour. */
const isOver = ({ appointmentStartTime = '' }: Appointment, ahead: number) =>
  appointmentStartTime < nowAt(ahead - 1);

/** What neither he nor anybody else has taken. */
function freeOn(call: Call, day: Day): string[] {
  const { ahead } = cityOf(call.market);
  // The offset is added to the clock before it is written as UTC, which gives local time: with
  // `ahead` at 8, 01:30 UTC becomes "09:30".
  const now = nowAt(ahead);
  const last = addDays(now.slice(0, 10), daysAhead);
  // Days gone by need no check here, as none of their hours is later than now.
  if (weekdayOf(day) >= saturday || day > last) return [];
  const taken = [...diaries(call.customers).values()].map(({ appointmentStartTime }) => appointmentStartTime);
  // An hour that begins this very minute is too late. The remainder then takes out the same hours
  // of a day at each request: if the day number divides by 4, places 0 and 4 go, 09:15 and 15:15;
  // on the next day only place 3 goes, 14:00. What is left becomes a text such as
  // "2026-12-28T10:30:00+08:00", which must have the form of the stored times for the last filter
  // to find it.
  return hours
    .filter((hour, place) => `${day}T${hour}` > now && (dayNumberOf(day) + place) % 4 !== 0)
    .map((hour) => `${day}T${hour}:00+${String(ahead).padStart(2, '0')}:00`)
    .filter((startTime) => !taken.includes(startTime));
}

const branchOf = ({ market }: Call) => {
  const { latitude, longitude } = cityOf(market);
  return {
    branchName: mainBranch.name,
    branchAddress: mainBranch.address,
    latitude: String(latitude),
    longitude: String(longitude),
  };
};

const booking = v.object({
  startTime: v.string(),
  topics: v.pipe(v.array(v.picklist(topics)), v.nonEmpty()),
  meetOnline: v.boolean(),
});

/** Customers meet whoever looks after them. */
export const appointments: Answers = {
  markets: {
    HK: { functionsEligible: { isTalvaneEnable: true } },
    SG: { functionsEligible: { rmDatePickerHorizontal: true } },
  },
  ways: [
    {
      group: 'Services',
      label: 'Meet your relationship manager',
      key: 'RMAPPOINTMENT',
      shows: 'Book a meeting',
      customer: 'demo-wealth',
    },
  ],
  services: {
    'rmAppointment/details': (call) => {
      // Without a manager the answer is empty, not a refusal.
      const manager = managerFor(call);
      if (!manager) return {};
      const first = nowAt(cityOf(call.market).ahead).slice(0, 10);
      // One more than `daysAhead`, because today and the last day both belong to the range: 31
      // days in all.
      const days = Array.from({ length: daysAhead + 1 }, (_, count) => addDays(first, count));
      return {
        rmDetails: { rmName: manager.name, rmPhone: manager.phone },
        branchDetails: branchOf(call),
        topics: topics.map((topic) => ({ topic })),
        rangeMinDate: first,
        rangeMaxDate: days.at(-1),
        disableDates: days.filter((day) => freeOn(call, day).length === 0),
      };
    },
    'rmAppointment/timeSlots': (call) => {
      requireManager(call);
      const date = v.parse(v.pipe(v.string(), v.isoDate()), call.body['date']);
      return { timeSlots: freeOn(call, date).map((startTime) => ({ startTime })) };
    },
    'rmAppointment/book': (call) => {
      const manager = requireManager(call);
      // The schema drops fields that it does not know, so `wishes` holds just the topics and
      // `meetOnline` and can be spread into the entry below.
      const { startTime, ...wishes } = v.parse(booking, call.body);
      const { customer, customers } = call;
      // The hour must be exactly one of the texts that `freeOn` gives now, which also refuses
      // hours that are past or were never on offer. Nothing is awaited between this check and the
      // entry in the diary, so two bookings cannot both get the hour.
      if (!freeOn(call, startTime.slice(0, 10)).includes(startTime))
        throw new Refusal('SLOT_TAKEN', 'This time has just been taken. Please choose another one.');
      const appointmentId = customer.books.newId();
      diaries(customers).set(appointmentId, {
        appointmentId,
        relationshipManagerFullName: manager.name,
        appointmentStartTime: startTime,
        ...wishes,
        branchDetails: branchOf(call),
        customer,
      });
      // Only a meeting online needs a link, and the message goes out once the meeting is in the
      // diary.
      if (wishes.meetOnline)
        writeTo(customer, customer.contact.email, 'MEETING_LINK', { manager: manager.name, startTime });
      return { appointmentId, appointmentStartTime: startTime };
    },
    'rmAppointment/appointments': ({ customer, customers, market }) => ({
      appointments: [...diaries(customers).values()]
        .filter((entry) => entry.customer === customer && !isOver(entry, cityOf(market).ahead))
        .map(({ customer: _, ...appointment }) => appointment)
        .sort((one, other) =>
          (one.appointmentStartTime ?? '').localeCompare(other.appointmentStartTime ?? ''),
        ),
    }),
    'rmAppointment/cancel': ({ customer, customers, body }) => {
      const appointmentId = String(body['appointmentId']);
      const diary = diaries(customers);
      // An unknown id and the meeting of another customer get the same refusal, so the answer does
      // not tell whether such a meeting exists.
      if (diary.get(appointmentId)?.customer !== customer)
        throw new Refusal('NO_APPOINTMENT', 'This meeting was cancelled already.');
      // This also frees the hour, since `freeOn` reads what is taken from the diary.
      diary.delete(appointmentId);
      return { appointmentId };
    },
  },
};
