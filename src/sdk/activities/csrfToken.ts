import type { SdkTools } from '~/sdk/config/tools';
import { ActivityType } from '~/sdk/model/activityType';
import { API } from '~/sdk/services/api';
import { AbstractActivity } from './activity';
import { activityLifeCycle, additionalBIParam, eventName } from './commonFields';
import { toNamedFields, type ValuesOf } from './fields';

const fields = [eventName, additionalBIParam, activityLifeCycle] as const;

/**
 * Only older versions queued such a fetch. It can still be restored from storage, and is then dropped like any read.
 */
export class GetCsrfTokenActivity extends AbstractActivity<string> {
  static getFields = () => fields;

  constructor(tools: SdkTools, ...values: ValuesOf<typeof fields>) {
    const spec = { className: 'GetCsrfTokenActivity', operation: 'GET', service: 'v1' } as const;
    super(tools, { ...spec, activityType: ActivityType.GET_CSRF_TOKEN }, toNamedFields(values, fields));
  }

  async remoteEffect() {
    const service = await this.tools.services.v1();
    return service.getCsrfToken(this.tools.kova.start(API.GET_CSRF_TOKEN));
  }

  async commit(token: string) {
    return token;
  }

  override staysQueued() {
    return false;
  }
}
