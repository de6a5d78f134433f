using Jix.Util;

/// <summary>Stay alive while bombs fall, more and more of them. A wave always leaves a place to stand.</summary>
public sealed class ChallengeMode105 : ChallengeMode102
{
    const int BombWeapon = 3034, WaveSeconds = 4, Tries = 500;
    int updatetime;
    int[,] rects = new int[0, 0], blasts = new int[0, 0];

    protected override void OnUpdate()
    {
        if (++updatetime < WaveSeconds) return;
        updatetime = 0;
        CreateWave((float)(alltime - currenttime) / alltime);
    }

    void CreateWave(float gone)
    {
        MapCreator map = GameLogic.Release.MapCreatorCtrl;
        rects = (int[,])map.GetRects().Clone();
        float p = gone * 3 + 1;
        int bombs = (int)GameLogic.Random(5 * p, 8 * p);
        for (int i = 0; i < bombs && FindCell(out Vector2Int cell); i++)
        {
            rects[cell.x, cell.y] = 1;
            Drop(map.GetWorldPosition(cell));
        }
    }

    static void Drop(Vector3 place) =>
        GameLogic.Release.Bullet.CreateBullet(null, BombWeapon, place + new Vector3(0, 21, 0), 0, bullet =>
        {
            var bomb = (BulletBombDodge)bullet;
            bomb.SetEndPos(place);
            bomb.SetTarget(null);
            bomb.AddWarnEffect(1, false);
            bullet.mBulletTransmit.SetAttack(MathJix.CeilToInt(GameLogic.Self!.m_EntityData.MaxHP * 0.35f));
        });

    /// <summary>Draws until a free cell leaves the player one; when none seems to, the wave ends.</summary>
    bool FindCell(out Vector2Int cell)
    {
        cell = default;
        for (int i = 0; i < Tries && rects.Length > 0; i++)
        {
            cell = new(GameLogic.Random(0, rects.GetLength(0)), GameLogic.Random(0, rects.GetLength(1)));
            if (rects[cell.x, cell.y] == 0 && IsSafe(cell)) return true;
        }
        return false;
    }

    bool IsSafe(Vector2Int candidate)
    {
        blasts = (int[,])rects.Clone();
        Blast(candidate.x, candidate.y);
        for (int x = 0; x < rects.GetLength(0); x++)
            for (int y = 0; y < rects.GetLength(1); y++)
                if (rects[x, y] == 1) Blast(x, y);
        foreach (int cell in blasts)
            if (cell == 0) return true;
        return false;
    }

    /// <summary>A cross that ends at goods.</summary>
    void Blast(int x, int y)
    {
        Walk(x, y, -1, 0);
        Walk(x, y, 1, 0);
        Walk(x, y, 0, -1);
        Walk(x, y, 0, 1);
    }
    void Walk(int x, int y, int stepx, int stepy)
    {
        for (; x >= 0 && y >= 0 && x < blasts.GetLength(0) && y < blasts.GetLength(1) && blasts[x, y] < 2; x += stepx, y += stepy) blasts[x, y] = 1;
    }
}
