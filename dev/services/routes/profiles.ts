import { type Call, emptyResponse, json } from '../http';
import { readRecord, readString } from '../reading';
import type { Routes } from '../route';
import { ServiceError } from '../serviceError';
import { find, type Profile } from '../world';

const householdOf = ({ world, customerId }: Call): readonly Profile[] => find(world.profiles, customerId) ?? [];

/** The identity service, with the people of the customer's household. */
export const profileRoutes: Routes = {
  'GET profiles': (call) => json(householdOf(call)),
  /** Enrolls a person with the voice assistant. Idempotent. */
  'POST profiles': (call) => {
    const person = personOf(call, readString(readRecord(call.request.body).personId, 'personId'));
    const enrolled = { ...person, enrolledInNorra: true, commsPersonId: `comms:${person.personId}` };
    call.world.profiles[call.customerId] = householdOf(call).map((other) => (other === person ? enrolled : other));
    return json({ personId: enrolled.personId, commsPersonId: enrolled.commsPersonId });
  },
  'POST deviceMapping': (call) => {
    const { personId, applicationInstallId } = readRecord(call.request.body);
    const person = personOf(call, readString(personId, 'personId'));
    call.world.deviceUsers[readString(applicationInstallId, 'applicationInstallId')] = person.personId;
    return emptyResponse;
  },
  'GET personName': (call) => json({ firstName: personOf(call, call.request.query.personId ?? '').firstName }),
  'POST biEvent': () => emptyResponse,
  'GET cohorts': () => json([]),
};

/** The marketplace's own site has only the household's default profile. */
export const defaultProfileRoutes: Routes = {
  'POST default': (call) => json({ profile: householdOf(call).find(({ defaultActor }) => defaultActor) }),
};

function personOf(call: Call, personId: string): Profile {
  const person = householdOf(call).find((candidate) => candidate.personId === personId);
  if (!person) throw new ServiceError('invalidInput', `${personId} does not belong to this household`);
  return person;
}
