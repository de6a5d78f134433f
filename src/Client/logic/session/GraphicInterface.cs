/*
 * Gives the game's surface calls to override, by which the logic reports results and changes.
 * LogicClient holds a plain instance until Init puts in another, so callers need no null test
 * before that. Many calls come from inside a packet handler: an exception thrown in one skips the
 * rest of that handler and is caught and logged by LogicClient.OnRecvPacket.
 */
using ClientLogic.Data;
using ClientLogic.GameCommon;
using ClientLogic.NetPacket;
using ClientLogic.ObjClient;
using ClientNet.Network;

namespace ClientLogic;

/// <summary>What the logic client tells the game's surface. Nothing happens unless a subclass wants to know.
/// Bodies go back to their pool after the call: copy what is to be kept.</summary>
public class GraphicInterface
{
    // connection and login
    public virtual void OnConnect(int err) { }
    /// <summary>
    /// The reason is 0 when the event brings no NetEventArgs. The object box is already cleaned.
    /// </summary>
    public virtual void OnDisconnect(int err) { }
    /// <summary>
    /// Comes for refusals too, before BaseLogic shows a tip for them; err is 0 on success.
    /// </summary>
    public virtual void OnAccountLogin(int err, int is_new) { }
    public virtual void OnServerError(PDError input) { }

    // server state
    public virtual void OnResetDaily() { }
    public virtual void OnResetWeek() { }
    public virtual void OnResetMonth() { }
    public virtual void OnBoard(PDBoard input) { }

    // characters and scene
    public virtual void OnCharGetList(bool is_need_create) { }
    /// <summary>
    /// Comes for success and failure alike; with Result 0 the new character is already in the
    /// player's list.
    /// </summary>
    public virtual void OnCharCreate(PDCreateCharResult input) { }
    /// <summary>
    /// BaseLogic calls this only with Result 0; a refused character login is not reported here.
    /// </summary>
    public virtual void OnCharLogin(PDCharLoginResult input) { }
    public virtual void OnCharDelete(PDDeleteCharResult input) { }
    public virtual void OnCharLogout() { }
    public virtual void OnLeaveScene() { }
    /// <summary>
    /// The flag is the reverse of is_change_scene: 1 for the first scene, 0 for a change.
    /// LogicClient has already entered the scene.
    /// </summary>
    public virtual void OnEnterScene(PDEnterSceneNotify input, bool is_change_scene, int flag) { }
    public virtual void OnNewMainPlayerModel(ClientPlayer player) { }
    /// <summary>
    /// The main player is loaded by now, but LocalSave has not yet been filled from the packet.
    /// </summary>
    public virtual void OnMainPlayerFirstEnterScene() { }
    public virtual void OnUpdateMainPlayerCharName() { }
    public virtual void OnLevelUp(int level) { }

    // objects of the scene
    public virtual void OnNewFacilityModel(ClientSpecialObj obj) { }
    public virtual void OnNewForceField(ClientSpecialObj obj) { }
    public virtual void OnNewSpecialObjModel(ClientSpecialObj obj) { }
    public virtual void OnNewDisplayBoxModel(ClientDisplayBox obj) { }
    public virtual void OnUpdateMonsterModel(ClientMonster mon, PDMonsterModelInfo old_info) { }
    public virtual void OnPlayerLevelUp(PDObjLevelUp obj, ushort old_level) { }
    public virtual void OnExpUp(bool is_add, int add_exp, int world_add, int prop_add) { }
    public virtual void OnLockObj(uint obj_id) { }
    public virtual void OnTouchObjResult(PDTouchObjResult input) { }
    public virtual void OnPlayerDie(PDPlayerDie input) { }
    public virtual void OnPlayerDieResult() { }
    public virtual void OnCommonServerToClient(int pack_id, PacketStream input) { }

    // mail
    public virtual void OnMailNew(long mail_id) { }
    public virtual void OnUpdateMailFlag(long mail_id) { }
    public virtual void OnUpdateMailAttachent(long mail_id) { }
    public virtual void OnUpdateMailDelete(long mail_id) { }
    public virtual void OnMailList() { }

    // items, shop and charges
    public virtual void OnItemAdd(PDAddItem input) { }
    public virtual void OnItemDelete(PDDeleteItemResult input, DItem old_item) { }
    public virtual void OnItemBoxUpdate(byte box_type, bool init_data) { }
    public virtual void OnUpdateBoxPos(BOX_POS box_pos) { }
    public virtual void OnRewardItemMessage(PDItemRewardNoticeResult input) { }
    public virtual void OnGetShopBox() { }
    public virtual void OnGetVipBox() { }
    public virtual void OnChargedFlagUpdate(PDChargedFlag input) { }
    public virtual void OnChargeResult(PDWorldClientToClientSC input) { }

    // ranks, carnivals, NPCs
    public virtual void OnRankUpdate(byte rank_type) { }
    public virtual void OnRankRewardUpdate(byte rank_type) { }
    public virtual void OnCarnivalStatusList() { }
    /// <summary>
    /// The one call with a body: an override must call the base or the event is no longer sent from
    /// here. Listeners get the id but not is_start.
    /// </summary>
    public virtual void OnUpdateCarnivalStatus(ushort carnival_id, bool is_start) => Mvc.Send(Get_SeasonRefresh_OnCall, carnival_id);
    public virtual void OnServiceResult(PDNpcServiceResult input) { }
}
