import type { SdkTools } from '~/sdk/config/tools';
import { ActivityType } from '~/sdk/model/activityType';
import { isString, optional } from '~/sdk/model/typeGuards';
import { activityLifeCycle } from '../commonFields';
import { toNamedFields, type ValuesOf } from '../fields';
import { OneListRead, startOfOneListFields } from '../items/reads/getListItems';

const fields = [...startOfOneListFields, ['shareIdToken', optional(isString)], activityLifeCycle] as const;

/**
 * Reads another customer's list, as a collaborator or with the share id of a link instead of the customer's own access.
 */
export class GetListItemsByListIdForSharingActivity extends OneListRead {
  static getFields = () => fields;
  readonly shareIdToken: string | undefined;

  constructor(tools: SdkTools, ...values: ValuesOf<typeof fields>) {
    const given = toNamedFields(values, fields);
    super(tools, ActivityType.READ_LIST_DATA_SHARING, given);
    this.shareIdToken = given.shareIdToken ?? undefined;
  }

  protected override getClient() {
    const { services } = this.tools;
    return this.shareIdToken ? services.forSharing(this.shareIdToken) : services.v1();
  }
}
