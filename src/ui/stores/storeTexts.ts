import type { IStore } from '~/sdk/model/stores';

/** Shortens "53703-1234" to "53703". Returns anything else unchanged. */
export const fullUSZipCodeToFiveDigitUSZipCode = (code: string): string =>
  isZipcodeValid(code) ? code.slice(0, 5) : code;

export const isZipcodeValid = (code: string): boolean => /^\d{5}(-\d{4})?$/.test(code);

/** Such as "0.4 mi". */
export function distanceText({ distance, unitOfMeasurement }: NonNullable<IStore['distance']>): string {
  return `${Math.round(distance * 10) / 10} ${unitOfMeasurement.toLowerCase()}`;
}

export const cityLine = ({ city, stateCode, postalCode }: IStore['address']): string =>
  `${city}, ${stateCode} ${fullUSZipCodeToFiveDigitUSZipCode(postalCode ?? '')}`;

const MINUTES_PER_DAY = 24 * 60;

/** Converts minutes since the start of Sunday to times of day, such as "07:30", in order from Sunday. */
export const workingHoursToTime = (minutesOfWeek: readonly number[]): readonly string[] =>
  [...minutesOfWeek].sort((a, b) => a - b).map((minutes, day) => minutesToTimeStr(minutes - day * MINUTES_PER_DAY));

export const minutesToTimeStr = (minutes: number): string =>
  [Math.floor(minutes / 60), minutes % 60].map((part) => String(part).padStart(2, '0')).join(':');

/** Such as "07:30 to 22:00". Empty if unknown. */
export function todaysHours({ openingHours, closingHours }: IStore, today = new Date().getDay()): string {
  const [opens, closes] = [openingHours, closingHours].map((hours) => workingHoursToTime(hours)[today]);
  return opens && closes ? `${opens} to ${closes}` : '';
}
